import { xssFilter } from '@/common/html/xssFilter'
import { t } from '@/common/i18n/i18n'
import type { Post } from '../../api/discussion.api'

const CHINESE = '[\\u4E00-\\u9FA5\\u3000-\\u303F\\uFF00-\\uFFEF]'
/** Older phones can't look behind: the sign before the blank is taken along. */
const BESIDE_CHINESE = new RegExp(`(${CHINESE}) | (?=${CHINESE})`, 'g')

/** What a post says in plain words, with a mark for each of its pictures. */
export function postText({ content, commentImage }: Post): string {
  const page = new DOMParser().parseFromString(
    xssFilter(content ?? '', 'content-decode').replace(/<\/(div|p)>/g, '$& '),
    'text/html',
  )
  const words = (page.body.textContent ?? '').replace(/\s+/g, ' ').replace(BESIDE_CHINESE, '$1').trim()
  return words + `[${t('mrl.105235')}]`.repeat(commentImage?.length ?? 0)
}
