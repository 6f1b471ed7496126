/*
 * Runs functions of several api modules against a transport that answers from a table, mostly
 * those that merge a list with details from further requests. `answer` sets the table and empties
 * the log `asked`; a test then calls the function and compares both the merged result and the
 * paths that were requested. A path that isn't in the table is refused with 422, which is how the
 * tests play a source that fails.
 */
import { beforeEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { getApprovedApi, mergeApprovalSources } from './approval.api'
import { getStudyListApi } from './course.api'
import { uploadFileByBase64 } from './files.api'
import { getCreditListNew, getHotKnowledgeList } from './rank.api'
import { forbiddenKeyApi } from './system.api'
import { lessonsRecordApi } from './teaching.api'

/**
 * Paths in the order of the requests, without `/api/v1/` and with the query decoded.
 */
let asked: string[] = []
/** Answers by path; a path without an answer fails. The query is told when a test looks at `asked`. */
function answer(bodies: Record<string, unknown>): void {
  // A second `answer` within a test starts the log anew, so later checks see only the later
  // requests.
  asked = []
  setTransport(async ({ url }) => {
    const { pathname, search } = new URL(url)
    const path = pathname.replace('/api/v1/', '')
    asked.push(path + decodeURIComponent(search))
    // `in` rather than a look at the value: a path listed with null answers 200 with the body
    // `null`, while an unlisted one is refused.
    return path in bodies
      ? { status: 200, body: JSON.stringify(bodies[path]) }
      : { status: 422, body: '{"errorCode":1}' }
  })
}

beforeEach(() => {
  // Gives requests a full address, without which `new URL` in the transport would throw. Only the
  // origin shows up in the addresses expected below.
  window._domain_ = 'https://a.example/app/share'
})

test('the study list gets its progress; an item without a record, or a refused request, keeps the others', async () => {
  const item = (courseId: string, businessType: number) => ({
    courseId,
    courseVersionId: `v${courseId}`,
    courseInfo: { businessType },
  })
  const progress = 'course-study/course-study-progress/progress-by-ids'
  // The table goes by path alone, so both progress requests get both records. Item 2 finds its own
  // by `versionId`, item 3 by `id`; item 1 is asked for but has none, and item 4, of type 1, isn't
  // asked for here.
  answer({
    'course-study/course-study-progress/personCourse-list': {
      items: [item('1', 0), item('2', 0), item('3', 2), item('4', 1)],
      recordCount: 4,
    },
    [progress]: [
      { versionId: 'v2', finishNum: 1, allNum: 4 },
      { id: '3', finishNum: 2, allNumber: 5 },
    ],
  })
  const { items } = await getStudyListApi({ page: 1 })
  // `allNum` of the first record comes out as `allNumber`, so readers meet one name for both
  // kinds.
  expect(items.map(({ process }) => process)).toEqual([
    undefined,
    { finishNum: 1, allNumber: 4 },
    { finishNum: 2, allNumber: 5 },
    undefined,
  ])
  // Type 0 is asked by version ids, type 2 by course ids. `arrayContaining` leaves the order open
  // and allows other requests beside these.
  expect(asked).toEqual(expect.arrayContaining([`${progress}?versionIds=v1,v2`, `${progress}?ids=3`]))
})

test('a history without progress asks for registrations only', async () => {
  answer({
    'history/course-study-progress/personCourse-list': { items: [{ courseId: '1', courseInfo: { businessType: 1 } }] },
    'course-study/course-register/find-by-course-ids': [{ courseId: '1', status: 2 }],
  })
  expect((await getStudyListApi({}, true)).items[0]).toMatchObject({ registerDetail: { status: 2 } })
  // The list and the registrations; a progress request would make it three.
  expect(asked).toHaveLength(2)
})

const sources = {
  'course-study/course-info/front/find-by-ids': [
    { id: '2', name: '安全', organization: { name: '总部' }, approvalType: 3, approvalOriginType: 9 },
  ],
  'course-study/gensee/front/find-by-ids': [{ id: '3', subject: 'Live' }],
  'mix-biz/new/front/find-by-ids': null,
}

test('approvals learn what they are about; one whose source is gone stays as it is', async () => {
  answer({
    'system/student-approved-record-like': {
      items: [{ businessId: '1_a' }, { businessId: '2_b' }, { businessId: '3' }],
    },
    ...sources,
  })
  const { items } = await getApprovedApi({ type: 'unApproved' })
  expect(items).toEqual([
    { businessId: '1_a' },
    { businessId: '2_b', organizationName: '总部', approvalContent: '安全', approvalType: 3 },
    { businessId: '3', approvalContent: 'Live' },
  ])
  // Ids are cut at the underscore, so `1_a`, `2_b` and `3` are asked as `1,2,3`. No source knows
  // 1, and its record stays bare.
  expect(asked).toContain('mix-biz/new/front/find-by-ids?ids=1,2,3')
  // Now the list answers but no source does, and the refusal reaches the caller.
  // `mergeApprovalSources`, called directly in the next test, gives an empty list instead.
  answer({ 'system/student-approved-record-like': { items: [{ businessId: '1' }] } })
  await expect(getApprovedApi({})).rejects.toMatchObject({ status: 422 })
})

test('approval sources are told apart; none when one of them fails', async () => {
  answer(sources)
  // The source's own `approvalOriginType` of 9 gives way to 1, which marks where the record was
  // found.
  expect(await mergeApprovalSources({ ids: '2,3' })).toMatchObject([{ id: '2', approvalOriginType: 1 }, { id: '3' }])
  answer({})
  expect(await mergeApprovalSources({ ids: '2,3' })).toEqual([])
})

// Type 1 is looked up among the classes, type 2 among the live lessons, by `businessId`. Lesson 9
// has no record there and type 4 no source here, so both come back as they were.
test('lessons get state and place; what is missing leaves the others whole', async () => {
  answer({
    'bigdata/teacher/teaching/lesson-record/v2': {
      items: [
        { businessId: '1', businessType: 1 },
        { businessId: '9', businessType: 2 },
        { businessId: '3', businessType: 2 },
        { businessId: '4', businessType: 4 },
      ],
    },
    'training/student/class-info/front/find-by-ids': [{ id: '1', classroomAddress: 'A1', classInfo: { id: 'c' } }],
    'course-study/gensee/front/find-by-ids': [{ id: '3', status: 2 }],
  })
  expect((await lessonsRecordApi()).items).toEqual([
    { businessId: '1', businessType: 1, classroomAddress: 'A1', classInfoId: 'c' },
    { businessId: '9', businessType: 2 },
    { businessId: '3', businessType: 2, status: 2, liveType: '' },
    { businessId: '4', businessType: 4 },
  ])
})

test('a refused ranking resolves with the refusal, except the most read', async () => {
  answer({})
  expect(await getCreditListNew(3, { page: 1 })).toEqual({ errorCode: 1 })
  await expect(getHotKnowledgeList(5)).rejects.toMatchObject({ status: 422 })
  // Range 3 becomes `week` and 5 becomes `quarter` at the end of the path.
  expect(asked).toEqual(['aggregation/rank/credit/week?page=1', 'aggregation/rank/knowledge/browse/quarter'])
})

// Muted takes both: `open` is 1 and the module, here 7, is listed, each as number or text. History
// is hidden only for the muted, by `showHistory` 0; the third row has that 0 but isn't muted.
// Broken text or no rule mutes nobody.
test.each([
  [{ value: '{"open":1,"modules":["7",12]}' }, { estoppelBool: true, showHistory: true }],
  [{ value: '{"open":"1","modules":[7],"showHistory":0}' }, { estoppelBool: true, showHistory: false }],
  [{ value: '{"open":0,"modules":[7],"showHistory":0}' }, { estoppelBool: false, showHistory: true }],
  [{ value: '{"open":1,"modules":[1]}' }, { estoppelBool: false, showHistory: true }],
  [{ value: 'broken' }, { estoppelBool: false, showHistory: true }],
  [null, { estoppelBool: false, showHistory: true }],
])('muted in the community by %o', async (rule, forbidden) => {
  answer({ 'system/forbidden': rule })
  expect(await forbiddenKeyApi(7)).toEqual(forbidden)
})

test.each([
  [{}, 'https://a.example/api/v1/system/file/cropper-upload', { image: 'a+b==' }],
  [
    { cloudFileOpen: '1' },
    'https://a.example/api/v1/tools-center/file/cloud/cropper-upload',
    { image: 'a+b==', parseFlag: 'true' },
  ],
])('a cut picture is stored where the tenant keeps files: %o', async (config, address, form) => {
  useSysStore().SET_CLOUD_FILE_CONFIG(config)
  // Sends address and form back as the answer. Reading a form turns a bare `+` into a space, so
  // `a+b==` returns whole only if it was encoded on the way.
  setTransport(async ({ url, body }) => ({
    status: 200,
    body: { url, form: Object.fromEntries(new URLSearchParams(body as string)) },
  }))
  expect(await uploadFileByBase64({ image: 'a+b==' })).toEqual({ url: address, form })
})
