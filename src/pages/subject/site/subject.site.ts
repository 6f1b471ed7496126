/*
 * Answers the subject requests of a sample site: type, detail, chapters, registration,
 * supervision, ranking and a sample page. One book of subjects and registrations lies behind all
 * of them; register writes to it, and detail and rank read from it who has registered. Handlers
 * wrapped in `open` may be called without a member and have to cope with that, while register
 * needs call.member and is not wrapped.
 */
import { supervisionOf } from '@/pages/study/site/superviseBook'
import type { SubjectSection } from '@/contracts/subject'
import { picturePath } from '~/local/site/pictures'
import { checkPaid } from '~/local/site/payBook'
import { marksOf } from '~/local/site/progress'
import { type GuestCall, open, page, refuse, reply, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { averageOf, makeSubjectBook, type SampleSubject } from './subjectBook'

const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('subjects', makeSubjectBook)
/**
 * `String(id)` lets ids from the path, the query and the body match alike. An unknown id ends in
 * `refuse`, so callers go on only with a subject that exists.
 */
const subjectOf = (call: GuestCall, id: unknown): SampleSubject =>
  bookOf(call).subjects.find((subject) => subject.id === String(id)) ??
  refuse(30403, say('专题不存在或已下架', 'This subject is no longer offered'))
const isDone = ({ finishStatus }: { finishStatus: number }) => finishStatus === 2 || finishStatus === 4

function chaptersOf(call: GuestCall, { subjectChapters }: SampleSubject) {
  const { member, root } = call
  const withMarks = (section: SubjectSection) => {
    // finishStatus is taken out of the marks so that it goes only into `progress`. A guest gets
    // neither marks nor progress.
    const { finishStatus, ...marks } = member ? { ...marksOf(call, member.id, section) } : { finishStatus: 0 }
    return {
      ...section,
      ...marks,
      ...(member && { progress: { finishStatus, sectionType: section.sectionType } }),
      ...(section.sectionType === 3 && { url: `${root}/api/v1/course-study/subject/sample-page/${section.id}` }),
    }
  }
  return subjectChapters.map((chapter) => ({
    ...chapter,
    courseChapterSections: chapter.courseChapterSections.map(withMarks),
  }))
}

function detail(call: GuestCall) {
  const { company, member, state } = call
  const subject = subjectOf(call, call.params.id)
  // Name, cover and createTime come from company.subjects, the chapters and their order from the
  // book. A subject in the book needs an entry with the same id there, which the `!` takes for
  // granted.
  const thing = Object.values(company.subjects).find(({ id }) => id === subject.id)!
  const chapters = chaptersOf(call, subject)
  const rated = state('ratings', () => ({}) as Record<string, Record<string, number>>)[subject.id] ?? {}
  const { pdf, picture, sound, video } = company.files
  // Compares the object itself, which works because subjectOf returns it out of this very array.
  // Whichever subject stands first gets the photos and attachments.
  const isMain = subject === bookOf(call).subjects[0]
  return {
    ...thing,
    url: subject.url,
    isSupervise: Boolean(subject.refusal ?? supervisionOf(call, subject.id)),
    coverPath: thing.cover,
    learnSequence: subject.learnSequence,
    subjectChapters: chapters,
    courseHour: 4,
    credit: 2,
    releaseOrgName: company.name,
    releaseTime: thing.createTime,
    totalTimeSecond: subject.subjectChapters
      .flatMap(({ courseChapterSections }) => courseChapterSections)
      .reduce((sum, { courseTime = 0 }) => sum + courseTime, 0),
    avgScore: averageOf(call, subject.id),
    courseScore: member && rated[member.id],
    studyProgress: bookOf(call).registered.has(`${member?.id} ${subject.id}`) ? { id: `2${subject.id.slice(1)}` } : {},
    topics: [company.topics.leadership, company.topics.safety].map(({ id, name }, group) => ({ id, name, group })),
    ...(isMain && {
      photos: [12, 2, 15, 13, 9, 10].map((n, at) => ({
        src: picturePath(n),
        createTime: thing.createTime + at * 86_400_000,
      })),
      attachments: (
        [
          [pdf, 1],
          [picture, 2],
          [sound, 5],
          [video, 6],
        ] as const
      ).map(([file, attachmentType]) => ({
        attachmentId: file.id,
        attachmentType,
        name: file.filename,
        isCloud: 1,
        courseId: subject.id,
      })),
    }),
  }
}

/** Colleagues who began earlier, and whoever studies here now. */
function rank(call: SiteCall) {
  const subject = subjectOf(call, call.query.businessId)
  const sections = subject.subjectChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  const { registered } = bookOf(call)
  const rows = call.company.members.flatMap((member, n) => {
    // A registered member gets the share of finished sections, 3 of 8 giving 38. Others get a
    // made-up figure by their place in the list, from 84 for n = 4 down to 9 for n = 29. Outside
    // that range it is -1, which leaves them out, whereas 0 keeps its row.
    const done = registered.has(`${member.id} ${subject.id}`)
      ? Math.round(
          (sections.filter((section) => isDone(marksOf(call, member.id, section))).length / sections.length) * 100,
        )
      : n > 3 && n < 30
        ? 96 - n * 3
        : -1
    return done < 0
      ? []
      : [
          {
            memberId: member.id,
            name: member.fullName,
            headPortraitPath: member.headPortraitPath,
            organizationName: member.organization.name,
            progress: done,
          },
        ]
  })
  // Ranks are given before paging, so they count through the whole list. Equal progress still gets
  // different ranks, in the order of the members, as sort is stable.
  return page(
    rows.sort((a, b) => b.progress - a.progress).map((row, n) => ({ ...row, ranking: n + 1 })),
    call.query,
  )
}

function register(call: SiteCall): SampleSubject {
  const subject = subjectOf(call, call.body.subjectId)
  // Comes before the registration is written: if this throws, the book stays as it was.
  checkPaid(call, subject.id)
  bookOf(call).registered.add(`${call.member.id} ${subject.id}`)
  return subject
}

const samplePage = open((call) => {
  // The section is sought across all subjects, as the address made in chaptersOf names only the
  // section.
  const section =
    bookOf(call)
      .subjects.flatMap(({ subjectChapters }) => subjectChapters)
      .flatMap(({ courseChapterSections }) => courseChapterSections)
      .find(({ id }) => id === call.params.id) ?? refuse(404, 'no such page', 404)
  return reply(
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${section.name}</title>
<body style="font:16px/1.7 sans-serif;margin:24px"><h1 style="font-size:20px">${section.name}</h1>
<p>${say('三分钟读完，然后到现场找一找：您的工位上有没有同样的例子？', 'Three minutes to read. Then look around: is there an example of it at your own workplace?')}</p>`,
    { 'content-type': 'text/html; charset=utf-8' },
  )
})

export default {
  'GET api/v1/course-study/subject/front/type/:id': open((call) => ({
    subjectType: subjectOf(call, call.params.id).subjectType,
    publishClient: 0,
  })),
  'GET api/v1/course-study/subject/front/detail/:id': open(detail),
  'GET api/v1/course-study/front/guest/subject/detail/:id': open(detail),
  'GET api/v1/course-study/subject/front/chapters/:id': open((call) =>
    chaptersOf(call, subjectOf(call, call.params.id)),
  ),
  'POST api/v1/course-study/subject/register': (call) => {
    const { id } = register(call)
    const { name, cover } = Object.values(call.company.subjects).find((thing) => thing.id === id)!
    return { name, coverPath: cover }
  },
  'POST api/v1/course-study/subject/register-source': (call) => Boolean(register(call)),
  'GET api/v1/course-study/subject/supervise-config': (call) => {
    const { refusal: returnCode } = subjectOf(call, call.query.subjectId)
    // `refusal` is itself the code. getSuperviseSubjectConfig reads returnCode and returnMsg from
    // the body of the failure to tell a refusal from a lost question. A subject with neither
    // refusal nor supervision answers with an empty object, which lets the member in.
    return returnCode
      ? refuse(30404, 'supervised', 422, {
          returnCode,
          returnMsg: say('今天的学习名额已满', 'No places are left today'),
        })
      : (supervisionOf(call, call.query.subjectId) ?? {})
  },
  'GET api/v1/course-study/subject/rank': rank,
  'GET api/v1/course-study/subject/sample-page/:id': samplePage,
} satisfies SiteAnswers
