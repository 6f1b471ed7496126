/** Class and outside lives are the same to members, and so are packages. */
const SAME: Record<number, number | undefined> = { 12: 6, 13: 8 }
export const reminderType = (type: unknown): number => SAME[Number(type)] ?? Number(type)

const LABELS: Record<number, string | undefined> = {
  1: 'mrl.105055',
  2: 'mrl.105075',
  3: 'mrl.105054',
  4: 'mrl.105051',
  5: 'mrl.203104',
  6: 'mrl.common.property.resourcetype.06',
  7: 'mrl.exam.sort.02',
  8: 'mrl.1065688',
}
/** Templates of the company's own plans: their values travel encoded, and so does the text. */
const ENCODED: Record<number, string | undefined> = {
  16: 'post_learn_urged',
  19: 'job_learn_urged',
  20: 'tag_learn_urged',
}

/** What is asked of the template service, which parts values by commas. `name` is the supervisor's. */
export function templateOf(type: number, name: string, taskName: string, t: (key: string) => string) {
  const own = ENCODED[type]
  if (own) return { templateCode: own, contentParams: [name, taskName].map(encodeURIComponent).join() }
  const values = [name, t(LABELS[type] ?? ''), taskName].map((value) => value.replace(/,/g, ';'))
  return { templateCode: 'study_reminder', contentParams: values.join() }
}

/** A bare "%" isn't encoded text: it stays as it came. */
export function readTemplate(type: number, content = ''): string {
  if (!ENCODED[type]) return content
  try {
    return decodeURIComponent(content)
  } catch {
    return content
  }
}
