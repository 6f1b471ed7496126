import { currentLanguage } from '@/common/i18n/i18n'

const ELSEWHERE = { '？': '?', '！': '!', '。': '.' }

/** Ends a text that comes without its mark, as the member's language writes it. */
export const closed = (text: string, mark: keyof typeof ELSEWHERE): string =>
  text + (currentLanguage().startsWith('zh') ? mark : ELSEWHERE[mark])
