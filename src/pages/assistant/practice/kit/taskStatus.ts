import { t } from '@/common/i18n/i18n'

interface Look {
  text: string
  tag: '' | 'theme' | 'success'
}
/** States of a task, as the service numbers them; others have no word. */
const LOOKS: Record<number, [key: string, tag: Look['tag']]> = {
  1: ['mrl.practice.notBegun', ''],
  2: ['mrl.practice.open', 'theme'],
  5: ['mrl.practice.over', ''],
  6: ['mrl.practice.published', 'success'],
}
export function statusLook(status: number | undefined): Look | undefined {
  const [key, tag] = LOOKS[Number(status)] ?? []
  return key && tag !== undefined ? { text: t(key), tag } : undefined
}
