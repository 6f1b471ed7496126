/*
 * Serves three agreement pages as complete HTML documents with their own styles. Every route gets
 * its handler from one builder, which is given only the Chinese and the English title. Title,
 * points and page are put together anew on each call, from the company that the call carries.
 */
import { open, reply, say, type SiteAnswer, type SiteAnswers } from '~/local/site/types'

/** Stands for the documents that a company's lawyers write. */
const document = (zh: string, en: string): SiteAnswer =>
  open(({ company }) => {
    const title = say(zh, en)
    // Each language keeps all its points in one string, so `say` chooses once; a | inside a point
    // would break it into two list items.
    const points = say(
      `欢迎使用${company.name}的学习平台。|账号仅限本人使用，请妥善保管密码。|学习记录仅用于培训管理，不会提供给第三方。|如有疑问，请联系企业管理员。`,
      `Welcome to the learning platform of ${company.name}.|Your account is for you alone: keep its password to yourself.|Your study records serve the company's training and nobody else.|Your administrator answers any questions.`,
    ).split('|')
    return reply(
      `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>body{margin:24px;color:#1c2333;font:16px/1.7 system-ui,sans-serif}h1{font-size:22px}</style>
<h1>${title}</h1><ol>${points.map((point) => `<li>${point}`).join('')}</ol>`,
      { 'content-type': 'text/html; charset=utf-8' },
    )
  })

export default {
  'GET app/share/user-agreement.html': document('用户协议', 'User Agreement'),
  'GET app/share/user-privacy.html': document('隐私政策', 'Privacy Policy'),
  'GET app/share/pay-agreement.html': document('支付协议', 'Payment Agreement'),
} satisfies SiteAnswers
