/*
 * Tests the pure parts of the messages pages: where a message leads, how its markup is prepared,
 * and what the cards of to-dos show. Navigation and dispatch are replaced by mocks, so a test
 * reads the page asked for and no page opens. The code between them runs for real, including
 * isApprovalOpen on its way to dispatch.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { addTexts } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import { auditWork, markPaper, satisfiedResearch } from './agency/groups'
import { filterHtml } from './center/filterHtml'
import { prepareBody } from './details/body'
import { goWhere, testType } from './details/goWhere'
import zh_cn from './texts/zh_cn.json'

/**
 * vi.mock is lifted above the imports, so the mocks that its factories use must be made in
 * vi.hoisted to exist by then.
 */
const { opened, dispatch } = vi.hoisted(() => ({ opened: vi.fn(), dispatch: vi.fn() }))
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: opened,
  // One fixed name, so the page never seems to change while an answer is awaited.
  currentPage: () => 'messages',
}))
vi.mock('@/common/dispatch', async (original) => ({ ...(await original<object>()), dispatch }))
// This wipes answers as well as calls, so a test that needs one from dispatch must set it itself.
beforeEach(() => void vi.resetAllMocks())

// Type 8 has neither an opener nor a place among those with a link, so its id does not help. For
// type 3 a missing link is fine, but an empty one says no.
test.each([
  [{ businessType: 27 }, false],
  [{ businessType: 27, link: 'https://a.example' }, true],
  [{ businessType: 11 }, true],
  [{ businessType: 8, businessId: '7', link: 'x' }, false],
  [{ businessType: 5, businessId: '7', link: 'x' }, true],
  [{ businessType: 3, businessId: '7' }, true],
  [{ businessType: 3, businessId: '7', link: '' }, false],
  [{ businessType: 3 }, false],
])('%o leads on: %s', (message, leads) => expect(testType(message)).toBe(leads))

// What follows "preview/" is a/123/gensee: the second part is the approval's id, and the word
// gensee becomes type 2.
test.each([
  ['https://a.example/#/preview/a/123/gensee', true, { flag: 'message', approvalType: 2, type: undefined }],
  ['https://a.example/#/preview/a/123/course', false, { flag: 'message', approvalType: 1, type: 'approved' }],
])('the approval behind %s opens as what it is', async (link, isWaiting, query) => {
  root.global.currentUser = { id: '5' } as never
  dispatch.mockResolvedValue(isWaiting)
  // The type and id given here play no part, since a link with "preview/" is looked at first.
  await goWhere({ businessType: 20, businessId: '9', link })
  expect(dispatch).toHaveBeenCalledWith('ifExistTask', { processinessId: '123', userId: '5' })
  expect(opened).toHaveBeenCalledWith({ name: 'profile-myApproval-detail', params: { id: '123' }, query })
})

// Only a single leading slash or the app's own origin counts as a page of the app; the last case
// keeps just what follows the #.
test.each([
  ['javascript:alert(1)', '/jumpOut/javascript%3Aalert(1)'],
  ['//a.example/x', '/jumpOut/%2F%2Fa.example%2Fx'],
  ['/task/todo', '/task/todo'],
  [`${location.origin}/app/#/rank`, '/rank'],
])('the link %s opens %s', async (link, page) => {
  await goWhere({ businessType: 27, link })
  expect(opened).toHaveBeenCalledWith(page)
})

test('summaries keep their words, and nothing that runs', () => {
  const summary = filterHtml('<p><b onclick="x()">One</b></p><p>two<img src=x onerror=alert(1)></p>')
  // The b tags are taken out before comparing, so the test holds whether or not the sanitiser
  // keeps them.
  expect([summary.replace(/<\/?b>/g, '').trim(), /onclick|onerror|<img/.test(summary)]).toEqual(['One two', false])
  // The first picture comes escaped and loses its height through its alt; the second has no such
  // words and keeps it.
  expect(prepareBody('&lt;img src="a.png" height="90" alt="左侧图片"&gt;<img src="b.png" height="90">')).toBe(
    '<img src="a.png" alt="左侧图片"><img src="b.png" height="90">',
  )
})

addTexts({ zh_cn, en: zh_cn })
test('scores of papers are hundredths, of homework tenths', () => {
  const examRecord = {
    score: null,
    exam: { name: 'x', anonymityMark: true },
    member: { fullName: 'Ann', organization: { name: 'One' } },
  }
  const paper = markPaper({ id: '1', targetId: '1', createTime: 0, type: 2, examRecord })
  expect([paper.action, paper.hasArrow, JSON.stringify(paper.lines).includes('Ann')]).toEqual([
    expect.stringMatching(/-$/),
    true,
    false,
  ])
  // 8550 hundredths make 85.5 points.
  expect(
    markPaper({ id: '1', targetId: '1', createTime: 0, submitTime: 5, examRecord: { ...examRecord, score: 8550 } })
      .action,
  ).toMatch(/85\.5 /)
  expect(auditWork({ id: '1', businessId: '1', createTime: 0, finishStatus: 1, score: 85 }).action).toMatch(/8\.5 /)
})

const DAY = 86_400_000
// Time left alone is not enough: class status 7 closes an unanswered survey a day early, while an
// answered one stays open to view a day late.
test.each([
  [0, 4, DAY, true],
  [0, 4, -DAY, false],
  [0, 7, DAY, false],
  [0, 8, DAY, false],
  [1, 7, -DAY, true],
])(
  'a survey in state %i, its class in %i, closing in %i ms: can be opened from the list: %s',
  (finishStatus, status, ms, can) => {
    const classActivity = {
      createTime: 0,
      businessName: 'x',
      businessId: '1',
      ownerId: '2',
      endTime: Date.now() + ms,
      classInfo: { className: 'y', status },
    }
    expect(Boolean(satisfiedResearch({ id: '1', finishStatus, classActivity }).action)).toBe(can)
  },
)
