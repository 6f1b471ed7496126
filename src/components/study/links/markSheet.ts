import { isOn, readWatermarks } from '@/bridge/watermark/watermarks'
import { http } from '@/common/request/http'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { getModuleCoverUrl, rootPath } from '@/common/settings/addresses'

/** The page in the frame may come from another site: the picture travels as data. */
async function asData(address: string): Promise<string> {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = address
  await picture.decode()
  const canvas = document.createElement('canvas')
  canvas.width = picture.naturalWidth
  canvas.height = picture.naturalHeight
  canvas.getContext('2d')!.drawImage(picture, 0, 0)
  return canvas.toDataURL('image/png')
}

/** Hands the page that shows a spreadsheet the company's watermark, with the program that draws it. */
export async function markSheet(frame: Window, url: string, area: 'course' | 'knowledge'): Promise<void> {
  const { influence, fileBookImag: mark } = readWatermarks() ?? {}
  if (!mark || !isOn(mark.open) || !influence?.includes(area)) return
  const { origin } = new URL(url)
  const src = rootPath('static/watermark/js/insert-watermark.js')
  const program = await http.get<string>(src, { dataType: 'text' })
  const type = String(mark.type)
  const config = {
    show: true,
    type,
    text: mark.text,
    opacityImg: mark.opacityImg,
    opacityText: mark.opacityText,
    imgSrc: type === '1' ? await asData(getModuleCoverUrl(mark.file, 'default_watermark')) : '',
    // Only the company's own preview is told who looks.
    cookie: origin === new URL(getLocalBackendUrl(), location.href).origin ? document.cookie : '',
  }
  frame.postMessage({ config, src, scriptContent: `\n;(function () {\n${program}\n})();\n` }, origin)
}
