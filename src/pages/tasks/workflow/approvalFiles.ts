/*
 * Sets the limits for files attached to a workflow step: their number, size and endings.
 */
import { t } from '@/common/i18n/i18n'
import { formatFileSize } from '@/bridge/files/fileFacts'
import { endingOf, type UploadLimits } from '@/components/forms/UploadFileList/attachedFiles'

const ENDINGS =
  'txt,png,jpg,jpeg,pdf,doc,docx,xls,xlsx,ppt,pptx,epub,zip,rar,mp3,mp4,mpg,mpeg,mpe,avi,rm,3gp,rmvb,wmv,mov,mkv,h5,flv'.split(
    ',',
  )
const SIZE_LIMIT = 10 * 1024 ** 2

/** What may stand with a step of a process. */
export const approvalFiles: UploadLimits = {
  most: 9,
  accept: 'text/*,image/*,video/*,application/*,audio/*',
  check({ name, size }) {
    // Only the last ending is cut off, so '.pdf' leaves nothing and is refused, while 'a.b.pdf'
    // leaves 'a.b'. An empty result of `check` means accepted.
    if (!name.replace(/\.[^.]*$/, '').trim()) return `${t('mrl.291352832949489664')}!`
    if (size > SIZE_LIMIT) return `${t('mrl.258744394977513472')}${formatFileSize(SIZE_LIMIT)}!`
    return ENDINGS.includes(endingOf(name)) ? '' : t('mrl.tasks.kindRefused')
  },
}
