import { downloadToPhone, getDownload } from '@/bridge/files/lowCodeFiles.api'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { saveFile } from '@/common/platform/saveFile'

/** Services name a file as "fileName=…" or "filename*=utf-8''…", encoded for addresses. */
export function nameOfFile(disposition = ''): string {
  const [, name = ''] = /filename\*=utf-8''([^;]+)/i.exec(disposition) ?? /filename="?([^";]+)/i.exec(disposition) ?? []
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}

/** Saves a stored file under the name that it was stored with. */
export async function downloadFileById(id: string, filename?: string): Promise<void> {
  try {
    if (hasContainer()) {
      await downloadToPhone({ id })
      return toast(t('mrl.lowCode.downloaded'))
    }
    const { data, headers } = await getDownload({ query: { id } })
    if (!data?.size) throw new Error('an empty answer')
    saveFile(data, nameOfFile(headers['content-disposition']) || filename || id)
  } catch (failure) {
    console.warn('download', failure)
    toast(t('mrl.202435'))
  }
}
