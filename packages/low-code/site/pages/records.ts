/*
 * Makes one simple page for each id under which the app may open a record, from a title, a word
 * for the kind of record and a map of uids to labels. Several ids may lead to records of the same
 * kind: two pages share 'skill' and three share 'mentoring', each with equal fields, so a change
 * to one of them usually belongs in its siblings too.
 */
import { makeId } from '~/local/site/types'
import { recordPage } from '../build'
import type { SamplePage } from '../lowCode.site'

/** Pages that tasks, classes, blocks and mentors lead to, by the ids and keys under which the app knows them. */
const records: SamplePage = () => [
  recordPage(makeId('workflowForm', 0), '外部培训申请 | Training outside', 'request', {
    member01: '申请人 | Member',
    course01: '课程 | Course',
    cost0001: '费用（元） | Cost (yuan)',
    reason01: '申请理由 | Reason',
  }),
  recordPage(makeId('workflowForm', 1), '讲师课酬结算 | Lecturer’s fee', 'request', {
    member01: '讲师 | Lecturer',
    course01: '课程 | Course',
    cost0001: '课酬（元） | Fee (yuan)',
  }),
  recordPage('1832983938352214017', '知识案例 | Case', 'case', { name0001: '案例 | Case', text0001: '做法 | How' }),
  recordPage('1729464786789023746', '学习目标 | Learning targets', 'target', {
    year0001: '年度目标 | This year',
    done0001: '已完成 | Done',
  }),
  recordPage('1675683069762457602', '技能鉴定 | Skill test', 'skill', {
    name0001: '鉴定项目 | Test',
    time0001: '报名截止 | Sign up until',
  }),
  recordPage('601314844771098625', '技能鉴定 | Skill test', 'skill', {
    name0001: '鉴定项目 | Test',
    time0001: '报名截止 | Sign up until',
  }),
  recordPage('1767136291917479937', '人才测评 | Talent test', 'evaluation', {
    name0001: '测评 | Test',
    member01: '被测评人 | Member',
  }),
  recordPage('1773541777008848898', '招募报名 | Apply', 'recruitment', {
    name0001: '招募 | Wanted',
    time0001: '报名截止 | Apply until',
  }),
  recordPage('1570296840219344897', '带教计划 | Mentoring plan', 'mentoring', {
    name0001: '计划 | Plan',
    state001: '进度 | Progress',
  }),
  recordPage(makeId('lowCodeKey', 0), '带教详情 | Mentoring', 'mentoring', {
    name0001: '计划 | Plan',
    state001: '进度 | Progress',
  }),
  recordPage(makeId('lowCodeKey', 1), '学时学分 | Hours and credits', 'credits', {
    hours001: '学时 | Hours',
    credits1: '学分 | Credits',
  }),
  recordPage(makeId('lowCodeKey', 2), '我的徒弟 | My trainees', 'mentoring', {
    name0001: '计划 | Plan',
    state001: '进度 | Progress',
  }),
]
/**
 * The long ids must stay strings. A value such as 1832983938352214017 lies above 9007199254740991,
 * up to which a JavaScript number holds every integer exactly, so written as a number it would be
 * rounded and no longer match.
 */
export default records
