import { t } from '@/common/i18n/i18n'
import { exec } from '../exec'

/** Message keys of the explanations that stand beside the system's question, title and text. */
const REASONS = {
  voice: ['mrl.397262268628340736', 'mrl.397262684418084864'],
  media: ['mrl.392598300467007488', 'mrl.392606179840364544'],
  shortVideo: ['mrl.392607016645955584', 'mrl.392607116306812928'],
  album: ['mrl.392599636482854912', 'mrl.392599913143341056'],
  scan: ['mrl.392598300467007488', 'mrl.392598515177623552'],
} as const
type PermissionReason = keyof typeof REASONS

export const permissionText = (reason: PermissionReason): string => {
  const [title, text] = REASONS[reason]
  return `<h3>${t(title)}${t('mrl.colon')}</h3><p>${t(text)}</p>`
}

/** Android wants it before the camera, the microphone or the album. */
export const explainPermission = (reason: PermissionReason): void =>
  exec('AndUtilPlugin', 'showPermissionText', [permissionText(reason)])
