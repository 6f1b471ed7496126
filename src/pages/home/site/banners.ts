/*
 * Draws the banners of the home pages as SVG pictures and lists them with their links. Each is
 * made of a text in two languages, a colour and the cover of one of the company's things. The
 * finished drawing goes into the store, and the list carries the path the store gives back. As the
 * words are part of the picture, a set is kept for each language.
 */
import { storeOf } from '~/local/site/store'
import { say, type GuestCall, type Thing } from '~/local/site/types'
import { LEAVE } from '~/packages/low-code/site/leaveIds'

/** What a banner says, in the language of whoever looks, over the picture of what it leads to. */
interface Banner {
  title: [zh: string, en: string]
  line: [zh: string, en: string]
  colour: string
  thing: Thing
  link: string
}

/**
 * The cover and the link are independent: some banners borrow a course's picture but lead to a
 * ranking, a letter or a form.
 */
const bannersOf = ({ company: { courses, subjects } }: GuestCall): Record<'high' | 'low', Banner[]> => ({
  high: [
    {
      title: ['安全生产月', 'Safety Month'],
      line: ['三十分钟，平安上岗', 'Half an hour for a safe shift'],
      colour: '#a34a00',
      thing: courses.safety,
      link: `/study/course/detail/${courses.safety.id}`,
    },
    {
      title: ['学习排行榜', 'Who studies most?'],
      line: ['本周冠军会是您吗？', "See this week's ranking"],
      colour: '#0c4a6e',
      thing: courses.quality,
      link: '/rank',
    },
    {
      title: ['欢迎来到星河', 'Welcome to Starriver'],
      line: ['新同事的第一课', 'Your first course with us'],
      colour: '#1e2a5a',
      thing: courses.welcome,
      link: `/study/course/detail/${courses.welcome.id}`,
    },
  ],
  low: [
    {
      title: ['数控机床上手', 'Start with CNC'],
      line: ['开机、对刀、首件', 'Power up, set tools, first part'],
      colour: '#115e59',
      thing: courses.machine,
      link: `/study/course/detail/${courses.machine.id}`,
    },
    {
      title: ['致每一位同事', 'To all colleagues'],
      line: ['总经理的新年来信', 'A letter for the new year'],
      colour: '#7c2d12',
      thing: courses.welcome,
      link: '/home-article/letter',
    },
    {
      title: ['走进数字化工厂', 'The digital factory'],
      line: ['全部专题', 'All subjects'],
      colour: '#4a1d5c',
      thing: subjects.digital,
      link: '/newAndHotList?type=2&orderBy=1',
    },
    {
      title: ['手机请假', 'Leave by phone'],
      line: ['提交、审批，都在这里', 'Ask and decide right here'],
      colour: '#1e3a5f',
      thing: courses.quality,
      link: `/paasrend/${LEAVE.list}`,
    },
  ],
})

const WIDTH = 690
function draw(call: GuestCall, { title, line, colour, thing }: Banner, height: number): Buffer {
  // The cover's record must already be in the store, since its bytes are read here.
  const store = storeOf(call)
  const cover = store.records.get(thing.coverId)!
  // A drawing fills its frame only where its own root says so.
  const drawing = store.bytesOf(cover).toString('latin1').replace('<svg ', '<svg preserveAspectRatio="xMidYMid slice" ')
  // Latin-1 turns each byte into one character and back, so text in the drawing survives the
  // change unharmed. The cover is put in as a data URL because an SVG shown as an image loads no
  // other files.
  const picture = `data:${cover.contentType};base64,${Buffer.from(drawing, 'latin1').toString('base64')}`
  // Both lines hang on the middle: at a height of 310 it is 155, which puts the title at 151 and
  // the smaller line at 195.
  const middle = height / 2
  // The cover fills the right two thirds, from 230 to 690. Over it lies the colour, solid up to 42
  // % of the width and clear from 85 %, so the white words on the left stay readable.
  return Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${height}" width="${WIDTH}" height="${height}" font-family="PingFang SC, Noto Sans CJK SC, sans-serif" fill="#fff">
<defs><linearGradient id="shade"><stop offset=".42" stop-color="${colour}"/><stop offset=".85" stop-color="${colour}" stop-opacity="0"/></linearGradient></defs>
<image href="${picture}" x="230" width="460" height="${height}" preserveAspectRatio="xMidYMid slice"/><rect width="${WIDTH}" height="${height}" fill="url(#shade)"/>
<text x="44" y="${middle - 4}" font-size="44" font-weight="700">${say(...title)}</text><text x="44" y="${middle + 40}" font-size="24">${say(...line)}</text></svg>`)
}

/** High ones on top of a home, low ones between its sections. */
export function makeBanners(call: GuestCall, kind: 'high' | 'low') {
  // The key holds kind and language; without the language, whoever came second would get the
  // pictures of the first.
  return call.state(`${kind} banners ${call.language}`, () =>
    bannersOf(call)[kind].map((banner, n) => ({
      id: String(n + 1),
      state: 1,
      link: banner.link,
      appImagePath: storeOf(call).add(
        `banner${n}.svg`,
        draw(call, banner, kind === 'high' ? 310 : 180),
        'image/svg+xml',
      ).path,
    })),
  )
}
