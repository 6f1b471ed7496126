/*
 * Plays the server for the feedback and training forms, and also serves the captcha picture and a
 * letter for the home. What is sent goes into one book in the site's state under 'forms', where
 * the walks read it back. A repeat is known by its requestId: feedback takes over the newer text,
 * while a registration stays as it first came.
 */
import { open, refuse, reply, say, type SiteAnswers } from '~/local/site/types'

/** What was sent by these forms. */
export const makeFormBook = () => ({
  feedback: [] as { memberId: string; content: string; images: string; requestId?: string }[],
  registrations: [] as Record<string, unknown>[],
})

/** Four digits that belong to the picture's id. */
export const codeFor = (rid: unknown): string => String(((Number(String(rid).slice(-6)) * 7) % 9000) + 1000)
const picture = (code: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="36"><rect width="96" height="36" fill="#e8eef7"/><path d="M4 26 92 10" stroke="#9db2cc"/><text x="48" y="26" font-size="24" font-family="monospace" letter-spacing="4" text-anchor="middle" fill="#1e3a5f">${code}</text></svg>`

const letter = () =>
  say(
    '<p>各位同事：</p><p>过去的一年，我们把总装一车间的节拍缩短了十二秒，也把“班组长手记”讲给了两千多位新同事。</p><p>新的一年，<a href="https://starriver.test/plan">培训计划</a>已经公布，期待与您一起学习。</p>',
    '<p>Dear colleagues,</p><p>Last year we took twelve seconds off each cycle in Assembly Hall One, and two thousand newcomers heard what our team leaders had to tell.</p><p>The <a href="https://starriver.test/plan">plan for the new year</a> is out. We look forward to learning with you.</p>',
  )

export default {
  'GET api/v1/system/home-advertisement/:id': open(({ params }) =>
    params.id === 'letter'
      ? {
          title: say('致每一位同事', 'To all colleagues'),
          createTime: Date.parse('2026-12-20T09:00:00+08:00'),
          content: letter(),
        }
      : refuse(30117, say('内容不存在或已被删除', 'This page is gone'), 404),
  ),
  'POST api/v1/system/feedback': ({ state, member, body }) => {
    // Missing content and mere blanks are refused alike. What follows relies on `refuse` ending
    // the handler.
    if (!String(body.content ?? '').trim()) refuse(30001, say('请填写反馈内容', 'Your feedback is empty'))
    const { feedback } = state('forms', makeFormBook)
    // Trimming serves the check above; the text is kept with its blanks.
    const said = { content: String(body.content), images: String(body.images ?? '') }
    // Sent again after a lost answer it stands already, and counts as it came last.
    const before = feedback.find(({ memberId, requestId }) => memberId === member.id && requestId === body.requestId)
    // The entry is changed in place, so it keeps its position, member and requestId.
    if (before) Object.assign(before, said)
    else feedback.push({ ...said, memberId: member.id, requestId: String(body.requestId) })
  },
  'GET api/v1/system/partyschool/captcha': open(({ query }) =>
    reply(picture(codeFor(query.rid)), { 'content-type': 'image/svg+xml' }),
  ),
  'POST api/v1/system/partyschool/send': open(({ state, body }) => {
    // No code is stored: it is worked out again from the rid that comes along. Rid 123456 gives
    // 864192, of which 192 is left after division by 9000, so the code is 1192.
    if (String(body.captcha) !== codeFor(body.rid))
      refuse(90118, say('图片验证码错误', "That isn't the code in the picture"))
    const { registrations } = state('forms', makeFormBook)
    // Without a requestId nothing tells a repeat, so such a body is added each time.
    if (!registrations.some(({ requestId }) => requestId && requestId === body.requestId)) registrations.push(body)
  }),
} satisfies SiteAnswers
