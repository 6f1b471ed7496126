import { t } from '@/common/i18n/i18n'

const TEXTS: Partial<Record<number, string>> = {
  90137: 'mrl.214248163882700800',
  20151: 'mrl.505578789032562688',
  130001: 'mrl.505578815729307648',
  130002: 'mrl.505578986793996288',
  130003: 'mrl.505579014916804608',
  130004: 'mrl.505579042985086976',
  130005: 'mrl.505579068457095168',
  130006: 'mrl.505579097129357312',
  130007: 'mrl.505579121661841408',
  130008: 'mrl.505579147112878080',
}
/** Why a face wasn't taken on file, by the service's code. */
export const registerText = (code: number): string => t(TEXTS[code] ?? 'mrl.1074129')
