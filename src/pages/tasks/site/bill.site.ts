/*
 * Answers the two study-billing calls of the local site: a short one that says which bill the
 * member has, and a detailed one with the bill's look, its sections and the member's figures. Both
 * spread the `studyBill` state last, so what is set there wins over the fields before it.
 * Newcomers get an empty object from either.
 */
import type { BillInfo, PersonInfo } from '../bill/bill.api'
import { makeId, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { isNewcomer } from '~/local/site/histories'
import { decipher } from '~/local/site/sessions'

/**
 * The bill is about the year before the current one: during 2025 this gives 2024, and `person`
 * dates the bill 5 January 2025.
 */
const year = () => new Date().getFullYear() - 1
/** How the company has set the bill up. Tests change it with `site.state('studyBill', billLook)`. */
export const billLook = (): BillInfo => ({ globalStyle: 1, globalTheme: 0 })

/**
 * Names come from the member and the company's own catalogue, so they agree with the other pages;
 * the counts and rates are fixed.
 */
function person({ company, member }: SiteCall): PersonInfo {
  const { courses, exams, knowledge, questions } = company
  return {
    name: member.fullName,
    companyName: company.name,
    firstLoginDate: member.createTime,
    learningprocess: 86,
    billGenerationDate: Date.UTC(year() + 1, 0, 5),
    firstclassname: say('第一期班组长训练班', 'Team Leader Class, First Round'),
    graduatetotal: 2,
    firstojtname: '',
    ojttotal: 1,
    passexamname: exams.safety.name,
    passexamcnt: 7,
    gameexamname: '',
    gamecnt: 12,
    experience: 860,
    knowledgename: knowledge.manual.name,
    knowledgecnt: 41,
    rewardname: '',
    rewardcount: 3,
    rewardintegralamount: 30,
    taskname: courses.safety.name,
    taskfinishcnt: 18,
    taskfinishrate: 92,
    positionname: member.jobName,
    positionstudyprogress: 65,
    coursepositiontime: 24,
    questionname: questions.torque.name,
    contentcnt: 5,
    visitcount: 320,
    uploadknowledgename: '',
    uploadknowcount: 0,
    browsecount: 0,
  }
}

export default {
  // Whoever wasn't here last year has no bill of it.
  'GET api/v1/course-study/study-billing/mine': ({ member, state }) =>
    isNewcomer(member) ? {} : { id: makeId('bill', 0), billYear: year(), ...state('studyBill', billLook) },
  'GET api/v1/course-study/study-billing/detail': (call) => {
    // The id arrives enciphered, so it is deciphered before it is compared with the member who
    // asks. This stands before the newcomer check, so a newcomer who asks for somebody else's bill
    // is refused too.
    if (decipher(call.query.memberId ?? '') !== call.member.id)
      refuse(30120, say('只能查看自己的账单', 'You may only see your own bill'), 403)
    if (isNewcomer(call.member)) return {}
    // Sent as JSON text, not as an array, so the client has to parse it. Only `custom` brings its
    // own title and HTML.
    const containers = [
      { code: 'class' },
      { code: 'exam' },
      { code: 'knowledge' },
      { code: 'task' },
      { code: 'question' },
      {
        code: 'custom',
        extraParam: {
          title: say('总经理寄语', 'A Word from the Managing Director'),
          content: say(
            '<p>每一次学习，都让星河走得更远。</p><p>新的一年，我们继续同行。</p>',
            '<p>Each thing learned took Starriver further.</p><p>Let us go on together.</p>',
          ),
        },
      },
    ]
    return {
      billInfo: {
        billName: say(`${year()} 年度学习账单`, `Your Year of Learning ${year()}`),
        billYear: year(),
        containers: JSON.stringify(containers),
        globalBgMusic: call.company.files.sound.path,
        ...call.state('studyBill', billLook),
      },
      personInfo: person(call),
    }
  },
} satisfies SiteAnswers
