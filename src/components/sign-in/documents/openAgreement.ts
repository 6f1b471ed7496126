/*
 * Finds the address of one of three agreements and opens it. The type picks an entry of
 * `agreements`, whose keys then look up the company's settings for the current language; without
 * an own file the address of the standard one is built. On HarmonyOS types 1 and 2 open as a page
 * of the app, while everything else goes through `jumpToUrl`.
 */
import { dispatch } from '@/common/dispatch'
import { currentLanguage } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { isHarmony } from '@/common/platform/platform'
import { getCloudFilePreUrl, handlePath, handlerCloudUrl } from '@/common/settings/addresses'
import { useHomeStore } from '@/common/stores/home/home.store'

/** 1 for users, 2 on privacy, 3 on payment. */
export type AgreementType = 1 | 2 | 3

export const agreements = {
  1: {
    title: 'mrl.213446059324739584',
    file: 'user-agreement.html',
    isCustom: 'isAppUserCustom',
    path: 'appUserCustomDataFilePath',
  },
  2: {
    title: 'mrl.213451085275336704',
    file: 'user-privacy.html',
    isCustom: 'isAppPrivacyCustom',
    path: 'appPrivacyCustomDataFilePath',
  },
  3: {
    title: 'mrl.235643690478080000',
    file: 'pay-agreement.html',
    isCustom: 'isAppPayCustom',
    path: 'appPayCustomDataFilePath',
  },
} as const

/** The company's own file in the member's language, else the one beside the app's share pages. */
export function agreementAddress(type: AgreementType): string {
  const { file, isCustom, path } = agreements[type]
  const own = useHomeStore().agencyConfig?.[currentLanguage()]
  // The flag may be a string: "0" is truthy, so it has to go through `Number` to count as off.
  if (own?.[isCustom] && Number(own[isCustom])) {
    const custom = own[path] ?? ''
    return custom.startsWith('default') ? handlePath(custom) : getCloudFilePreUrl(handlerCloudUrl(custom))
  }
  // The last two parts of the domain lead to the file: one that ends in "/app/share" gives
  // "app/share/user-agreement.html". With two parts or fewer the file name stands alone.
  const parts = (window._domain_ ?? '').split('/')
  return handlePath(`${parts.length > 2 ? `${parts.slice(-2).join('/')}/` : ''}${file}`)
}

export async function openAgreement(type: AgreementType): Promise<void> {
  // The container of HarmonyOS has no reader of its own for them.
  if (isHarmony && type !== 3) return openPage({ name: 'agreement', params: { type } })
  await dispatch('jumpToUrl', { url: agreementAddress(type), title: agreements[type].title })
}
