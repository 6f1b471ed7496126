/*
 * Builds the four certificate templates: their names, cover pictures and markup with numbered
 * places. The three newer ones hold a JSON list of positioned blocks, mostly made by `text`, with
 * `place` marking what is to be filled in. The old one holds plain HTML with bare numbers in
 * braces. `ground` draws each cover and keeps its path in `call.state`, so later calls find it
 * there. Wording goes through `say` in Chinese and English.
 */
import { storeOf } from '~/local/site/store'
import { say, type SiteCall } from '~/local/site/types'
import type { CertificateTemplate } from '../certificates/certificates.api'

/** A sheet with a frame and a seal, as a stored picture. */
function ground(call: SiteCall, [width, height]: readonly [number, number], colour: string): string {
  // `templates` asks for the covers at each call; with the paths remembered here, a sheet goes
  // into the store just once.
  const paths = call.state('certificateGrounds', () => new Map<string, string>())
  // The height isn't part of the key. That is enough as long as no two formats share a width, as
  // with 595 and 842 here.
  const key = `${width} ${colour}`
  if (!paths.has(key)) {
    // The inset is taken off at both sides: with a width of 595 and an inset of 18 the frame is
    // 559 wide.
    const frame = (inset: number, line: number) =>
      `<rect x="${inset}" y="${inset}" width="${width - 2 * inset}" height="${height - 2 * inset}" rx="6" fill="none" stroke="${colour}" stroke-width="${line}"/>`
    // The middle of the seal, reckoned from the lower right corner. On an upright sheet it is 465,
    // 722; with its radius of 46 the seal reaches to 511 and stays within the inner frame, which
    // ends at 565.
    const [x, y] = [width - 130, height - 120]
    // SVG paints in the order of the text, so the filled sheet must come first or it would cover
    // the frames and the seal. In the star only the first point is absolute; the rest is relative
    // to it, so the star moves along with the circle.
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><rect width="${width}" height="${height}" fill="#fffdf7"/>${frame(18, 6)}${frame(30, 1.5)}<circle cx="${x}" cy="${y}" r="46" fill="none" stroke="#c8323c" stroke-width="4" opacity=".75"/><path d="M${x} ${y - 24}l7 15 17 2-12 12 3 17-15-8-15 8 3-17-12-12 17-2z" fill="#c8323c" opacity=".75"/></svg>`
    paths.set(key, storeOf(call).add('certificate.svg', Buffer.from(svg), 'image/svg+xml').path)
  }
  // Never undefined: the branch above has filled a missing key.
  return paths.get(key)!
}
/**
 * Width before height, the order in which `ground` unpacks them. The blocks below are laid out for
 * the same widths: the upright heading has 60 at the left and is 475 wide, which leaves 60 at the
 * right of 595.
 */
const UPRIGHT = [595, 842] as const
const ACROSS = [842, 595] as const

const place = (n: number, example: string) =>
  `<label class="celt-pc" data-code="{${n}}" data-val="${example}"><strong><u>${example}</u></strong></label>`
/**
 * Positions are plain numbers and get their unit here, while `size` must bring its own. `more` is
 * spread last, so it can replace the line height as well as add an alignment.
 */
const text = (top: number, left: number, width: number, size: string, markup: string, more = {}) => ({
  type: 'text',
  viewStyle: { top: `${top}px`, left: `${left}px`, width: `${width}px` },
  control: { fontSize: size, lineHeight: '1.9', ...more },
  text: markup,
})

/**
 * What a numbered place means depends on the template. Place 2 is the company on the course
 * certificate but the result on the one for exams, where the company is place 3. Place 7 is the
 * validity on the first and the certificate's number on the second, so values can't be filled in
 * without knowing the template.
 */
export const COURSE = 'course-1'
export const EXAM = 'exam-1'
export const POSITION = 'position-1'
/** Rows without a template mean this one. */
export const OLD = '4'

/**
 * `newFlag` tells how to read `htmlCode`: true goes with a JSON list of blocks, false with HTML
 * that `JSON.parse` would refuse. `styleType` has to agree with the cover, 0 with `UPRIGHT` and 1
 * with `ACROSS`.
 */
export function templates(call: SiteCall): CertificateTemplate[] {
  // For the headings alone; the other text blocks keep the default alignment.
  const centred = { textAlign: 'center' }
  return [
    {
      id: COURSE,
      type: 1,
      newFlag: true,
      styleType: 0,
      name: say('课程结业证书', 'Course certificate'),
      cover: ground(call, UPRIGHT, '#2a70c9'),
      htmlCode: JSON.stringify([
        text(90, 60, 475, '40px', say('结业证书', 'Certificate'), { ...centred, fontWeight: '600' }),
        {
          type: 'image',
          viewStyle: { top: '200px', left: '247px', width: '100px', height: '120px' },
          control: { paramCode: '{9}' },
        },
        text(
          350,
          70,
          455,
          '20px',
          say(
            `<p>${place(0, '张三')}（${place(8, 'zhangsan')}）完成了《${place(1, '课程名称')}》的学习，学习时长 ${place(10, '60分钟')}，特发此证。</p>`,
            `<p>${place(0, 'Name')} (${place(8, 'account')}) has finished “${place(1, 'Course')}” after ${place(10, '60 min')} of study.</p>`,
          ),
        ),
        text(
          600,
          70,
          300,
          '15px',
          say(
            `<p>证书编号：${place(6, '0001')}<br>有效期：${place(7, '永久')}<br>${place(2, '公司')}<br>${place(3, '2024')} 年 ${place(4, '1')} 月 ${place(5, '1')} 日</p>`,
            `<p>No. ${place(6, '0001')}<br>Valid until: ${place(7, 'no end')}<br>${place(2, 'Company')}<br>${place(3, '2024')}-${place(4, '1')}-${place(5, '1')}</p>`,
          ),
        ),
      ]),
    },
    {
      id: EXAM,
      type: 4,
      newFlag: true,
      styleType: 1,
      name: say('考试合格证书', 'Exam certificate'),
      cover: ground(call, ACROSS, '#13795b'),
      htmlCode: JSON.stringify([
        text(70, 60, 722, '40px', say('合格证书', 'Certificate'), { ...centred, fontWeight: '600' }),
        text(
          190,
          80,
          682,
          '22px',
          say(
            `<p>${place(0, '张三')} 参加《${place(1, '考试名称')}》，成绩 ${place(11, '90')} 分，${place(2, '合格')}。</p>`,
            `<p>${place(0, 'Name')} took “${place(1, 'Exam')}” with ${place(11, '90')} points: ${place(2, 'passed')}.</p>`,
          ),
        ),
        text(
          400,
          80,
          400,
          '15px',
          say(
            `<p>证书编号：${place(7, '0001')}<br>有效期：${place(10, '永久')}<br>${place(3, '公司')}　${place(4, '2024')} 年 ${place(5, '1')} 月 ${place(6, '1')} 日</p>`,
            `<p>No. ${place(7, '0001')}<br>Valid until: ${place(10, 'no end')}<br>${place(3, 'Company')}, ${place(4, '2024')}-${place(5, '1')}-${place(6, '1')}</p>`,
          ),
        ),
      ]),
    },
    {
      id: POSITION,
      type: 5,
      newFlag: true,
      styleType: 1,
      name: say('岗位资格证书', 'Position certificate'),
      cover: ground(call, ACROSS, '#6b4fbb'),
      htmlCode: JSON.stringify([
        text(70, 60, 722, '40px', say('岗位资格证书', 'Certificate'), { ...centred, fontWeight: '600' }),
        text(
          190,
          80,
          682,
          '22px',
          say(
            `<p>${place(0, '张三')}（${place(8, 'zhangsan')}）经考核具备“${place(1, '岗位名称')}”岗位资格。</p>`,
            `<p>${place(0, 'Name')} (${place(8, 'account')}) is qualified as “${place(1, 'Position')}”.</p>`,
          ),
        ),
        text(
          400,
          80,
          400,
          '15px',
          say(
            `<p>证书编号：${place(7, '0001')}<br>${place(3, '公司')}　${place(4, '2024')} 年 ${place(5, '1')} 月 ${place(6, '1')} 日</p>`,
            `<p>No. ${place(7, '0001')}<br>${place(3, 'Company')}, ${place(4, '2024')}-${place(5, '1')}-${place(6, '1')}</p>`,
          ),
        ),
      ]),
    },
    {
      id: OLD,
      type: 3,
      newFlag: false,
      styleType: 0,
      name: say('培训结业证', 'Training certificate'),
      cover: ground(call, UPRIGHT, '#c96a10'),
      configList: [{ paramKey: 'assessment', paramExamples: say('优秀', 'excellent') }],
      htmlCode: say(
        '<div style="padding: 330px 75px 0;"><p style="font-size: 34px; text-align: center;"><b>结业证书</b></p><p style="margin-top: 40px; font-size: 20px; line-height: 2;"><b>{0}</b>（{8}）于 {3} 年 {4} 月 {5} 日在 {2} 完成“{1}”全部课程，成绩{10}，准予结业。</p><p style="margin-top: 40px; font-size: 15px;">证书编号：{6}<br>有效期：{7}</p></div>',
        '<div style="padding: 330px 75px 0;"><p style="font-size: 34px; text-align: center;"><b>Certificate</b></p><p style="margin-top: 40px; font-size: 20px; line-height: 2;"><b>{0}</b> ({8}) has completed “{1}” at {2} on {3}-{4}-{5}, with the mark {10}.</p><p style="margin-top: 40px; font-size: 15px;">No. {6}<br>Valid: {7}</p></div>',
      ),
    },
  ]
}
