/*
 * Describes the sample boards as lists of widgets with a title in two languages. Most entries are
 * only a name and a title, and their widgets draw on the slices sent with the board. Those with a
 * data function bring figures of their own, which are worked out when the board is asked for, not
 * when this list is built. The registry test holds the list to two rules: every widget appears on
 * some board, and no name comes twice within one.
 */
import { say, type SiteCall } from '~/local/site/types'
import type { DashWidgetItem } from '../boards.types'
import { boardSlices } from './boardFigures'

/**
 * The order matters: boards.site.ts spreads the pair into say(), Chinese first.
 */
type Words = readonly [zh: string, en: string]
/**
 * A widget as it is sent, except that data is a function here. When a board is asked for,
 * boards.site.ts calls it and sends the result in its place, and moves title into extraParam.name.
 */
interface Template extends Omit<DashWidgetItem, 'data'> {
  title: Words
  /** Figures that the description itself brings. */
  data?: (call: SiteCall) => unknown
}
/**
 * more is spread last, so it can add to the entry or override it. With its widget field an entry
 * shows a view under another name, as popularClasses does with DashPopularStudy.
 */
const widget = (name: string, zh: string, en: string, more: Partial<Template> = {}): Template => ({
  name,
  title: [zh, en],
  ...more,
})
/**
 * The monthly visits, one line per terminal, in the form loginTrend makes. As a function it counts
 * for the member who asks.
 */
const trend = (call: SiteCall) => boardSlices(call).loginFrequency

/** Two boards that hold every widget between them. */
export const BOARDS: { key: string; name: Words; widgets: Template[] }[] = [
  {
    key: 'team',
    name: ['团队学习看板', 'Team study'],
    widgets: [
      widget('DashStudyStatistics', '学习总览', 'Learning at a glance'),
      widget('DashAnalyseStudyIndex', '地区登录', 'Regions'),
      widget('LoginActiveInfo', '登录活跃度', 'Who signs in'),
      widget('PopularStudy', '热门学习', 'Most studied'),
      widget('DashRealTimeNNT', '实时在线', 'Online now'),
      widget('DashResourceSituation', '资源与活动', 'Resources and activities'),
      widget('CrowdLoginInfo', '登录人群', 'Who they are'),
      widget('DashHotWords', '热搜词', 'What members look for'),
      widget('DashOrgLoginRank', '部门登录排行', 'Departments', { extraParam: { index: 2, count: 10 } }),
      widget('DashPersonLoginRank', '个人登录排行', 'Members', { extraParam: { count: 10 } }),
      widget('DashMonthlyLoginCase', '本月登录', 'This month'),
      widget('DashTodayLoginCase', '今日登录', 'Today'),
      widget('DashTodaySLogin', '今日访问', 'Visits today'),
      widget('DashLoginCase', '登录情况', 'Sign-ins'),
      widget('DashAreaLoginCase', '地区登录情况', 'Sign-ins by region'),
      widget('DashPlatformLoginRates', '平台活跃率', 'Active members'),
      widget('DashLoginWay', '登录方式', 'Ways to sign in'),
      widget('DashLoginTerminals', '登录终端', 'Devices', {
        extraParam: { terminal: { 'terminal-1': 1, 'terminal-2': 2, 'terminal-3': 3 } },
      }),
      widget('DashLoginTime', '每日登录人数', 'Members each day'),
      widget('DashMonthlySumLogin', '登录趋势', 'Trend'),
      widget('DashLoginFrequency', '登录频次', 'How often'),
      widget('DashLoginNumber', '登录次数分布', 'Sign-ins of each member'),
      widget('DashLoginEntryDistribution', '登录入口分布', 'Where from, how often'),
      widget('DashLearningTrend', '学习趋势', 'Learning trend'),
      widget('DashFansCourse', '课程排行', 'Courses', { extraParam: { studyIndex: 1, count: 8 } }),
      widget('DashFansActivity', '活动排行', 'Activities'),
      widget('DashActivityCourse', '课程', 'Courses'),
      widget('DashActivityCourseStudy', '课程学习', 'Studying'),
      widget('DashLoginCaseFigures', '登录人数', 'Members'),
      widget('LoginTimeView', '终端访问', 'Devices'),
      widget('DashCourseLearning', '课程学习情况', 'How courses are studied'),
    ],
  },
  {
    key: 'quality',
    name: ['培训质量看板', 'Training quality'],
    widgets: [
      widget('DashTrainProjectOverview', '计划完成情况', 'The plan'),
      widget('DashTrainImplement', '各部门计划', 'Departments'),
      widget('DashTrainingStatistics', '今日培训', 'Training today'),
      widget('DashTrainInProgress', '进行中的班级', 'Classes under way'),
      widget('DashTrainOverview', '培训总览', 'Training at a glance'),
      widget('DashTrainingSituation', '各部门培训', 'Training by department'),
      widget('popularClasses', '热门班级', 'Popular classes', { widget: 'DashPopularStudy' }),
      widget('DashClassroomUse', '班级人数', 'Who sits where'),
      widget('DashActivityClass', '培训班', 'Classes'),
      widget('DashActivityExam', '考试', 'Exams'),
      widget('DashActivityGensee', '直播', 'Live classes'),
      widget('DashActivityMonthlyExam', '每月考试', 'Exams by month'),
      widget('DashActivityMonthlyTrainCase', '每月培训', 'Training by month'),
      widget('DashActivityMonthlyGensee', '每月直播', 'Live classes by month'),
      widget('DashCourseGross', '课程总数', 'All courses'),
      widget('DashLearnGross', '学习总人次', 'All visits'),
      widget('DashContentCourseComplete', '课程完成率', 'Courses finished'),
      widget('DashContentLineLearn', '每日学习', 'Learning by day'),
      widget('DashHotTheme', '热门主题', 'Themes'),
      widget('HotDirectory', '热门分类', 'Categories'),
      widget('DashContentOrgRank', '内容建设排行', 'Who makes content', { extraParam: { count: 10 } }),
      widget('DashContentCourseQuality', '课程质量', 'Worth their time'),
      widget('DashContentCoursewareForms', '课件形式', 'What courses are made of'),
      widget('DashContentTimeRate', '课程时长占比', 'How long they take'),
      widget('DashContentCourseTime', '课程时长', 'Length of courses'),
      widget('DashContentCourseSatisfaction', '课程满意度', 'Satisfaction'),
      widget('DashContentShare', '内容传播', 'Passed on'),
      widget('DashAnalyseStudyList', '部门学习分析', 'Learning by department'),
      widget('DashText', '关键词', 'Keywords', { data: (call) => boardSlices(call).hotWords }),
      widget('DashRank', '内容排行', 'Ranking', { data: (call) => boardSlices(call).dashRank }),
      widget('FansActivity', '大家参加的活动', 'What members join', {
        // Keeps name and total and adds the kind of activity, which the slice itself does not
        // carry.
        data: (call) => boardSlices(call).fansActivity?.map((row) => ({ ...row, type: say('活动', 'Activity') })),
      }),
      widget('DashNumber', '累计学习人次', 'Visits so far', { data: (call) => boardSlices(call).dashTextLearn }),
      widget('DashChartLine', '登录曲线', 'Sign-ins', { data: trend, moniType: 1 }),
      widget('DashChartColumn', '考试情况', 'Exams', { data: (call) => boardSlices(call).examCase }),
      widget('DashChartMatrix', '报名与完成', 'Joined and finished', {
        // Joined first, finished second, as in the title. The remainders only vary the numbers
        // from course to course: joined runs from 8 to 12, finished from 3 to 9, and course 6 gets
        // [11, 3].
        data: ({ company }) =>
          Object.values(company.courses).map(({ name }, n) => ({ name, value: [12 - (n % 5), 9 - (n % 7)] })),
      }),
      widget('DashEchartCake', '课程时长', 'Length of courses', { data: (call) => boardSlices(call).dashCourseTime }),
      widget('DashCollection', '下载、收藏与分享', 'Kept and passed on', {
        // One record with three totals, the same as the slice.
        data: (call) => boardSlices(call).dashShare,
      }),
      widget('DashActivity', '活动', 'Activities', {
        // Counted from the company's lists, so these do not depend on visits or on the reader's
        // team.
        data: ({ company }) => [
          { name: say('考试', 'Exams'), value: Object.values(company.exams).length },
          { name: say('调研', 'Surveys'), value: Object.values(company.surveys).length },
        ],
      }),
      widget('DashAxisChart', '培训班与人数', 'Classes and members', {
        // Takes axis and series from one boardSlices call, so labels and points belong to the same
        // months.
        data: (call) => {
          // boardSlices always fills trainCase, and perMonth gives its xAxis as a plain list of
          // texts; the "!" and the cast rest on that.
          const { xAxis, series } = boardSlices(call).trainCase!
          // This widget takes its labels as xData. slice(2) drops the century, "2026-09" to
          // "26-09". The series go on unchanged: bars for classes and a line for members on the
          // second axis.
          return { xData: (xAxis as string[]).map((month) => month.slice(2)), series, xAxisGapless: true, xRotate: 30 }
        },
      }),
    ],
  },
]
