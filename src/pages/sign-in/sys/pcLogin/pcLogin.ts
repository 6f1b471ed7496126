import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { whenSettings } from '@/common/session/session'
import { readDesktopCode, type DesktopCode } from './desktopCode'

/** The code when it is for the member's own company; else the member has been told why not. */
export async function checkDesktopCode(text: string): Promise<DesktopCode | undefined> {
  const code = readDesktopCode(text)
  if (!code) return void toast(t('mrl.101763'))
  const { currentUser } = await whenSettings()
  if (code.organizationId === currentUser?.rootOrganization?.id) return code
  return void toast(t('mrl.1065719'))
}

/** A desktop's sign-in code was scanned: asks the member whether it is theirs. */
export async function pcLogin(text: string): Promise<void> {
  const code = await checkDesktopCode(text)
  if (code) await openPage({ name: 'pcLoginConfirm', query: { id: code.key }, params: { isScanned: true } })
}
