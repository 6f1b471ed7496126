/*
 * Tells for each widget name which icon it has and which values it picks out of the board's
 * slices. An entry has either `figures`, a list of name and value pairs, or `total`, a single
 * number. Slices may still be missing when these functions run, so the values are reached with
 * `?.` and come out undefined instead of throwing. Most names are message keys, but those from
 * `listed` come from the records and those from `online` are already translated, so whatever shows
 * them has to cope with both.
 */
import { t } from '@/common/i18n/i18n'
import type { BoardSlices, Figure, Shares } from '../../boards.types'
import { toPercent } from '../../kit/figures'

/**
 * Pairs in a list and not an object, because their order is kept and two figures may bear the same
 * name.
 */
type Figures = readonly (readonly [name: string, value: Figure])[]
interface Kind {
  icon: string
  /** Out of the board's own figures, or what came with the description. */
  figures?: (slices: BoardSlices, data: unknown) => Figures
  /** One sum, digit by digit, in place of them. */
  total?: (slices: BoardSlices) => number | undefined
  /**
   * Either true or left out; `false` doesn't fit the type.
   */
  hasNoTitle?: true
}

/**
 * The cast checks nothing: `records` has to be an array or nothing. Null and undefined give an
 * empty list.
 */
const listed = (records: unknown): Figures =>
  ((records ?? []) as { name: string; value: Figure }[]).map(({ name, value }) => [name, value])
/**
 * Called from within `figures`, not while the table is built, so `t` translates anew each time the
 * figures are asked for.
 */
const online = (terminal: string) => `${t('mrl.423324963269906432', [terminal])} ${t('mrl.423324747682680832')}`

/** Widgets of a few figures, by the names that boards know them by. */
export const KINDS: Readonly<Record<string, Kind>> = {
  DashActivity: { icon: 'icon-com-flag', figures: (_, data) => listed(data) },
  DashActivityClass: { icon: 'icon-com-group', figures: ({ train }) => listed(train) },
  DashActivityCourse: { icon: 'icon-com-course', figures: ({ course }) => listed(course) },
  DashActivityExam: { icon: 'icon-com-exam', figures: ({ exam }) => listed(exam) },
  DashActivityGensee: { icon: 'icon-com-live', figures: ({ gensee }) => listed(gensee) },

  DashRealTimeNNT: {
    icon: 'icon-com-user',
    figures: ({ onlineCount: now }) => [
      [online('PC'), now?.count],
      ['mrl.412863315103059968', now?.all],
      [online('APP'), now?.appCount],
    ],
  },
  DashLoginCaseFigures: {
    icon: 'icon-com-user',
    figures: ({ loginCase: logins }) => [
      ['mrl.204193', logins?.monthMemberNum],
      ['mrl.204184', logins?.monthVisitors],
      ['mrl.204225', logins?.dayMemberNum],
    ],
  },
  DashMonthlyLoginCase: {
    icon: 'icon-com-calendar',
    // The two monthly figures lie one level deeper, in `total`, while the daily one stands beside
    // it.
    figures: ({ monthlyLoginCase: logins }) => [
      ['mrl.204193', logins?.total?.monthMemberNum],
      ['mrl.204194', logins?.total?.monthVisitors],
      ['mrl.204225', logins?.dayMemberNum],
    ],
  },
  DashTodayLoginCase: {
    icon: 'icon-com-calendar',
    figures: ({ loginToday: today }) => [
      ['mrl.204225', today?.numberPeoples],
      ['mrl.429916539500761088', today?.numberVisitors],
    ],
  },
  DashTodaySLogin: {
    icon: 'icon-com-group',
    figures: ({ loginTodayVisits: today }) => [
      ['mrl.429917074828169216', today?.pcVisits],
      ['mrl.204195', today?.visitsSum],
      ['mrl.429917232806629376', today?.appVisits],
    ],
  },

  DashStudyStatistics: {
    icon: 'icon-com-chart',
    hasNoTitle: true,
    // The slice holds an object of its own name, so `studyTotal` is stepped through twice; the two
    // overviews below are nested likewise.
    figures: ({ studyTotal: study }) => [
      ['mrl.412863366445535232', study?.studyTotal?.studyMember],
      ['mrl.428754932938706944', study?.studyTotal?.studyTime],
      ['mrl.428755020029235200', study?.studyTotal?.studyTimeAvg],
    ],
  },
  DashTrainOverview: {
    icon: 'icon-com-group',
    figures: ({ trainingOverview: training }) => [
      ['mrl.425168577608421376', training?.trainingOverview?.implementCnt],
      ['mrl.425168664522788864', training?.trainingOverview?.classMemCnt],
      ['mrl.425168732369850368', training?.trainingOverview?.classMemTime],
    ],
  },
  DashTrainProjectOverview: {
    icon: 'icon-com-list',
    // `toPercent` is called even while the slice is missing, so it has to accept undefined.
    figures: ({ planOverview: plan }) => [
      ['mrl.444022097040248832', plan?.planOverview?.plannedClassCnt],
      ['mrl.412834055348948992', toPercent(plan?.planOverview?.ratio)],
      ['mrl.412834060478582784', plan?.planOverview?.unplannedClassCnt],
    ],
  },
  DashTrainingStatistics: {
    icon: 'icon-com-list',
    figures: ({ classesAndMembers: now }) => [
      ['mrl.412834112026578944', now?.startedClassNum],
      ['mrl.427740884629590016', now?.todayStartedClassNum],
      ['mrl.423708728777379840', now?.trainingMemberNum],
    ],
  },

  DashCollection: {
    icon: 'icon-com-heart',
    // Reads what came with the description, not a slice. Without it the empty object leaves three
    // names with undefined values.
    figures: (_, data) => {
      const { download, collection, shareShare } = (data ?? {}) as Shares
      return [
        ['mrl.204182', download?.total],
        ['mrl.186557', collection?.total],
        ['mrl.105079', shareShare?.total],
      ]
    },
  },
  DashContentShare: {
    icon: 'icon-com-share',
    // The same three totals as above, but out of the board's slice `dashShare`.
    figures: ({ dashShare: shares }) => [
      ['mrl.412869440892440576', shares?.download?.total],
      ['mrl.125086', shares?.collection?.total],
      ['mrl.105079', shares?.shareShare?.total],
    ],
  },

  DashCourseGross: { icon: 'icon-com-book', total: ({ dashTextCoursse }) => dashTextCoursse?.total },
  DashLearnGross: { icon: 'icon-com-book', total: ({ dashTextLearn }) => dashTextLearn?.total },
}
