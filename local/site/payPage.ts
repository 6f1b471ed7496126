/*
 * Serves a checkout page and answers its two requests, one to show an order and one to settle it.
 * Both send the enciphered query `q`, from which the order, the payer's token and the page to
 * return to are read and checked anew each time. The payment itself is done by the pay book; this
 * code only finds the order and puts it into words for the page.
 */
import { payBookOf, type PayOrder, WAITING } from './payBook'
import { COINS } from './payGoods'
import { decipher, encipher } from './sessions'
import { type GuestCall, refuse, reply, say } from './types'

const MINUTE = 60_000
/** Tells the payment site who pays; good for half an hour. */
export const makePayToken = (memberId: string): string =>
  Buffer.from(encipher(JSON.stringify([memberId, Date.now() + 30 * MINUTE])), 'base64').toString('base64url')

function payerOf(token: string): string {
  try {
    // Undoes makePayToken() step by step: base64url back to base64, decipher, then the pair of
    // member and end time.
    const [memberId, until] = JSON.parse(decipher(Buffer.from(token, 'base64url').toString('base64'))) as [
      string,
      number,
    ]
    if (until > Date.now()) return memberId
  } catch {
    // Made up: it ends like one that has run out.
  }
  // Stands after the try, so its refusal isn't caught there. A token that can't be read and one
  // that is too old both end here with 401.
  return refuse(30920, say('支付页面已过期，请返回后重试', 'This page has expired. Go back and try again.'), 401)
}

/**
 * The exact names in their exact order: one that is missing, added or moved makes the link
 * invalid.
 */
const FIELDS = 'token orderId companyId referer isApp payType purchaseType'

/** What the app handed over, if it says all that it must. */
function readQuery({ body, company }: GuestCall): Record<'orderId' | 'token' | 'referer', string> {
  // Stays empty when deciphering fails, and the check of the fields then refuses it.
  let query = new URLSearchParams()
  try {
    // URLSearchParams reads a plus sign as a blank. Escaping it first keeps a value like `a+b`
    // whole.
    query = new URLSearchParams(decipher(String((body as { q?: string })?.q)).replace(/\+/g, '%2B'))
  } catch {
    // Not enciphered with the company's key.
  }
  if ([...query.keys()].join(' ') !== FIELDS || query.get('companyId') !== company.organizations[0]!.id)
    refuse(30921, say('支付链接不正确', 'This is not a payment link'))
  return Object.fromEntries(query) as Record<'orderId' | 'token' | 'referer', string>
}

function orderOf(call: GuestCall): { own: PayOrder; referer: string } {
  const { orderId, token, referer } = readQuery(call)
  const memberId = payerOf(token)
  // The order has to belong to the member in the token; an order id alone isn't enough.
  const own = payBookOf(call).orders.find((one) => one.id === orderId && one.memberId === memberId)
  // Only the company's own pages are gone back to.
  const back = referer.startsWith(`${call.root}/`) ? referer : `${call.root}/`
  return { own: own ?? refuse(30922, say('订单不存在', 'There is no such order')), referer: back }
}

/**
 * The script in the page reads these names, so a renamed field has to be renamed there too.
 */
const shown = (call: GuestCall, { own, referer }: ReturnType<typeof orderOf>) => {
  const book = payBookOf(call)
  // From hundredths: 190 is shown as ¥1.90 or as 1.9 star coins.
  const amount = own.amount / 100
  // Goes by stateOf(), so an order whose time ran out while the page was open is shown as closed.
  const isWaiting = book.stateOf(own) === WAITING
  return {
    referer,
    name: book.nameOf(own),
    price: own.payType === COINS ? say(`${amount} 星币`, `${amount} star coins`) : `¥${amount.toFixed(2)}`,
    number: own.id,
    isWaiting,
    state: isWaiting
      ? say('待支付', 'Waiting for your payment')
      : book.stateOf(own) === 5
        ? say('订单已关闭', 'This order is closed')
        : say('支付成功', 'Paid'),
  }
}

export const showOrder = (call: GuestCall) => shown(call, orderOf(call))
export function settleOrder(call: GuestCall) {
  const found = orderOf(call)
  // Ends before pay(), so the order still waits and can be paid on the next try.
  if ((call.body as { refused?: boolean }).refused)
    refuse(30923, say('银行拒绝了这次支付，您可以重试', 'The bank refused this payment. You can try again.'))
  payBookOf(call).pay(found.own)
  // pay() changes the same object that `found` holds, so this already shows the new state.
  return shown(call, found)
}

/**
 * A function, so that say() is asked again for each page. Only `${` starts a value in this text;
 * the script's `$(...)` is left alone. A text put into the script stands between single quotes and
 * mustn't contain one. The script takes `q` from the hash, keeps the buttons hidden until an order
 * is shown, locks the two payment buttons while a request runs, and offers no way back when the
 * page sits in a frame.
 */
const page = () => `<!doctype html>
<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${say('星河收银台', 'Starriver Checkout')}</title>
<style>
body{margin:0;font:16px/1.5 system-ui,sans-serif;color:#1c2333;background:#f4f6fa}
main{max-width:420px;margin:0 auto;padding:32px 16px;text-align:center}
section{padding:24px 16px;border-radius:12px;background:#fff}
h1{margin:0 0 4px;font-size:17px;font-weight:500}#price{margin:12px 0;font-size:34px;font-weight:600}
small{color:#5f697d}button{display:block;width:100%;min-height:48px;margin-top:12px;border:0;border-radius:99px;background:#13795b;color:#fff;font-size:17px}
button.soft{background:#e4e9f1;color:#1c2333}#note{min-height:24px;margin:16px 0 0;color:#ca2d38}[hidden]{display:none}
</style>
<main><section id="order" hidden><h1 id="name"></h1><div id="price"></div><small id="number"></small><p id="state"></p></section>
<p id="note" role="alert"></p>
<button id="pay" hidden>${say('确认支付', 'Pay now')}</button>
<button id="refused" class="soft" hidden>${say('用会被拒绝的银行卡支付', 'Pay with a card that is refused')}</button>
<button id="back" class="soft" hidden>${say('返回', 'Go back')}</button></main>
<script>
const $ = (id) => document.getElementById(id)
const q = new URLSearchParams(location.hash.split('?')[1]).get('q')
let referer
async function send(path, body) {
  $('pay').disabled = $('refused').disabled = true
  try {
    const answer = await fetch(path, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ q, ...body }) })
    const order = await answer.json()
    $('note').textContent = answer.ok ? '' : order.message
    if (answer.ok) show(order)
  } catch { $('note').textContent = '${say('网络不可用，请重试', 'No network. Please try again.')}' }
  $('pay').disabled = $('refused').disabled = false
}
function show(order) {
  referer = order.referer
  for (const id of ['name', 'price', 'number', 'state']) $(id).textContent = order[id]
  $('order').hidden = false
  $('pay').hidden = $('refused').hidden = !order.isWaiting
  $('back').hidden = parent !== window
}
$('pay').onclick = () => send('payment', {})
$('refused').onclick = () => send('payment', { refused: true })
$('back').onclick = () => location.replace(referer)
send('order', {})
</script>`

/** The payment site of the sample company: outside the app, it takes the money, refuses or is left half-way. */
export const payPage = () => reply(page(), { 'content-type': 'text/html; charset=utf-8' })
