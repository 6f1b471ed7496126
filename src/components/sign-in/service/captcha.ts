import { getLocalUserInfo } from '@/common/identity/localUser'
import { getCaptcha } from './signIn.api'

/** Loads a captcha picture into the image element of that id. When it can't be loaded, the one before stays. */
export async function getVerificationCode(imageId: string, url: string, companyName = ''): Promise<void> {
  const name = companyName || localStorage.getItem('company_name') || getLocalUserInfo()?._companyname
  const headers: Record<string, string> = {}
  if (name) {
    const { cipherKeys, encrypt } = await import('@/common/platform/cipher')
    if (cipherKeys.multiBaseKey) headers.muCompanyNameHeader = encrypt(name, cipherKeys.multiBaseKey)
  }
  try {
    const picture = await getCaptcha(url, headers)
    const image = document.getElementById(imageId)
    if (!(image instanceof HTMLImageElement)) return
    const address = URL.createObjectURL(picture)
    image.onload = image.onerror = () => URL.revokeObjectURL(address)
    image.src = address
  } catch (failure) {
    console.warn('captcha', failure)
  }
}
