import { type GuestCall, open, refuse, reply, say, type SiteAnswers } from '~/local/site/types'
import { packageId } from './courses'
import { FINISHED, makeStudyBook } from './studyBook'

/** What outside pages of a company show: a spreadsheet, and learning packages with the player that starts them. */
const html = (title: string, body: string) =>
  reply(
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>body{font:16px/1.6 sans-serif;margin:0;color:#1c2333}main{padding:20px}h1{font-size:20px;margin:0 0 12px}button{font:inherit;min-height:44px;padding:0 20px;border:0;border-radius:22px;background:#2a70c9;color:#fff}
iframe{position:fixed;top:0;left:0;width:100%;height:100%;border:0}table{border-collapse:collapse}td,th{border:1px solid #cbd3df;padding:8px 12px;text-align:left;white-space:nowrap}.tab-nav{display:flex;border-bottom:1px solid #cbd3df}.tab-nav button{background:none;color:inherit;border-radius:0}.sheet{display:none;overflow:auto}.cur{display:block}</style>
<body>${body}`,
    { 'content-type': 'text/html; charset=utf-8' },
  )

const rows = () => [
  [say('项目', 'Item'), say('标准', 'Standard'), say('周期', 'Every')],
  [say('急停按钮', 'Emergency stop'), say('按下即停', 'Stops at once'), say('每班', 'Shift')],
  [say('防护罩', 'Guards'), say('关闭且牢固', 'Closed and firm'), say('每班', 'Shift')],
  [say('气压', 'Air pressure'), '0.5–0.6 MPa', say('每日', 'Day')],
  [say('地面', 'Floor'), say('无油污', 'Free of oil'), say('每日', 'Day')],
]
const table = (list: string[][]) =>
  `<table>${list.map((row) => `<tr>${row.map((cell) => `<td>${cell}</td>`).join('')}</tr>`).join('')}</table>`
/** It takes the watermark program as the preview of spreadsheets does. */
const sheet = () =>
  html(
    say('每日点检表', 'Daily inspection sheet'),
    `<div class="tab-nav"><button>${say('设备', 'Machines')}</button><button>${say('环境', 'Workplace')}</button></div>
<div class="sheet cur">${table(rows().slice(0, 4))}</div><div class="sheet">${table([rows()[0], rows()[4]])}</div>
<script>
const sheets = [...document.querySelectorAll('.sheet')]
document.querySelectorAll('.tab-nav button').forEach((tab, n) => tab.addEventListener('click', () => sheets.forEach((one, at) => one.classList.toggle('cur', at === n))))
addEventListener('message', ({ data }) => { if (data.scriptContent) { window.scriptConfig = data.config; new Function(data.scriptContent)() } })
</script>`,
  )

/** Gives an item the interface that it looks for above itself, and tells the site what it hears. */
const player = () =>
  html(
    'SCORM',
    `<script>
const query = new URLSearchParams(location.search), since = Date.now(), values = {}
const tell = () => navigator.sendBeacon('/scorm/commit', JSON.stringify({ userId: query.get('userId'), courseId: query.get('courseId'), packageId: query.get('scormId'), status: values['cmi.core.lesson_status'], seconds: Math.round((Date.now() - since) / 1000) }))
window.API = { LMSInitialize: () => 'true', LMSGetValue: (name) => values[name] || '', LMSSetValue: (name, value) => (values[name] = value, 'true'), LMSCommit: () => String(tell()), LMSFinish: () => String(tell()), LMSGetLastError: () => '0', LMSGetErrorString: () => '', LMSGetDiagnostic: () => '' }
addEventListener('pagehide', tell)
const frame = document.createElement('iframe')
frame.src = query.get('scoUrl')
document.body.append(frame)
</script>`,
  )

const steps = () => [
  say('通知受影响的同事', 'Tell everybody who is affected'),
  say('按程序停机', 'Shut the machine down'),
  say('切断所有能源', 'Cut every source of energy'),
  say('上锁并挂牌', 'Lock it and hang your tag'),
  say('释放残余能量', 'Release what energy is left'),
  say('试启动，确认已断电', 'Try to start it: nothing may move'),
]
const practice = () =>
  html(
    say('上锁挂牌', 'Lock-out'),
    `<main><h1>${say('上锁挂牌六步', 'Lock-out in six steps')}</h1><p id="step"></p><button id="next">${say('下一步', 'Next step')}</button></main>
<script>
const steps = ${JSON.stringify(steps())}
let at = 0
const show = () => (document.getElementById('step').textContent = (at + 1) + '. ' + steps[at])
show()
document.getElementById('next').addEventListener('click', () => {
  if (++at < steps.length) return show()
  parent.API.LMSSetValue('cmi.core.lesson_status', 'completed')
  parent.API.LMSCommit('')
  document.querySelector('main').innerHTML = '<h1>${say('完成', 'Done')}</h1><p>${say('您已掌握上锁挂牌的六个步骤。', 'You know the six steps of lock-out.')}</p>'
})
</script>`,
  )
const card = () =>
  html(
    say('记忆卡', 'Reminder card'),
    `<main><h1>${say('我的锁，我的命', 'My lock, my life')}</h1><p>${say('谁上锁，谁开锁。钥匙不离身。', 'Only you open your lock. Keep the key with you.')}</p></main>`,
  )

function commit(call: GuestCall): void {
  const sent = (typeof call.body === 'string' ? JSON.parse(call.body) : call.body) as {
    userId: string
    courseId: string
    packageId: string
    status?: string
    seconds: number
  }
  const book = call.state('study', makeStudyBook)
  const section = book.courses
    .find(({ id }) => id === sent.courseId)
    ?.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
    .find(({ resourceId }) => resourceId === sent.packageId)
  const log =
    section &&
    [...book.logs].reverse().find(({ memberId, sectionId }) => memberId === sent.userId && sectionId === section.id)
  if (!log) return refuse(404, 'nobody studies this package', 404)
  log.studyTime = Math.max(log.studyTime, sent.seconds)
  if (['completed', 'passed'].includes(sent.status ?? '')) book.studyOf(sent.userId, section.id).finishStatus = FINISHED
}

export default {
  'GET api/v1/course-study/sample-sheet/:name': open(sheet),
  'GET api/v1/course-study/scorm/tree/:id': () => [
    { id: '1', title: say('互动练习', 'Practice'), href: 'practice.html', attachmentId: packageId, scormtype: 'sco' },
    { id: '2', title: say('记忆卡', 'Reminder card'), href: 'card.html', attachmentId: packageId, scormtype: 'asset' },
  ],
  'GET scorm/scorm_api.jsp': open(player),
  'GET scorm/url_api.jsp': open(player),
  'POST scorm/commit': open(commit),
  'GET files/packages/lockout/practice.html': open(practice),
  'GET files/packages/lockout/card.html': open(card),
} satisfies SiteAnswers
