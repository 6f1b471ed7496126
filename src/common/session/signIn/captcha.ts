import { ref, type Ref } from 'vue'
import { http } from '@/common/request/http'
import { getLearnPlatform, getLocalUserInfo } from '../localUser'
import { captchaAddress } from './paths'
import { setCookieToken } from './signIn.api'

/** Loads a captcha picture into the image element of that id. When it can't be loaded, the one before stays. */
export async function getVerificationCode(imageId: string, url: string, companyName = '', signal?: AbortSignal): Promise<void> {
  const name = companyName || localStorage.getItem('company_name') || getLocalUserInfo()?._companyname
  const headers: Record<string, string> = {}
  if (name) {
    const { cipherKeys, encrypt } = await import('@/common/platform/cipher')
    if (cipherKeys.multiBaseKey) headers.muCompanyNameHeader = encrypt(name, cipherKeys.multiBaseKey)
  }
  try {
    const picture = await http.get<Blob>(url, { dataType: 'blob', headers, signal })
    const image = document.getElementById(imageId)
    if (!(image instanceof HTMLImageElement)) return
    const address = URL.createObjectURL(picture)
    image.onload = image.onerror = () => URL.revokeObjectURL(address)
    image.src = address
  } catch (failure) {
    if (!signal?.aborted) console.warn('captcha', failure)
  }
}

interface Captcha {
  /** What the member reads in the picture. */
  captcha: Ref<string>
  captchaKey: Ref<string>
  /** A new key with its picture. */
  changeCaptcha: () => Promise<void>
}

/** The captcha of one page, whose picture has that id. */
export function useCaptcha(imageId: string, companyName: () => string): Captcha {
  const captcha = ref('')
  const captchaKey = ref('')
  let running = new AbortController()

  async function changeCaptcha(): Promise<void> {
    running.abort()
    const { signal } = (running = new AbortController())
    captcha.value = ''
    captchaKey.value = ''
    const oid = localStorage.getItem('app_organization_id') || getLearnPlatform().companyId
    // Without a key the server goes by the organisation alone.
    const key = await setCookieToken({ oid, companyName: companyName() }).catch((failure: unknown) => void console.warn('captcha key', failure))
    if (signal.aborted) return
    captchaKey.value = key ?? ''
    await getVerificationCode(imageId, captchaAddress(oid, captchaKey.value), companyName(), signal)
  }
  return { captcha, captchaKey, changeCaptcha }
}
