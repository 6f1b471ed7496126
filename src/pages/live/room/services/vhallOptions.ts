import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { now } from '@/common/clock'
import { decrypt } from '@/common/platform/cipher'
import { joinUrl } from '@/common/settings/joinUrl'
import { settings } from '@/common/settings/site'
import { getModuleCoverUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { PLACES } from '../../shared/roomLine.types'
import { getVhallKey } from '../../shared/live.api'
import { liveApi, liveService } from './liveScripts'
import type { SignedOptions } from './vhallSdk.types'

/** Deciphered: they stay in the page's memory, and nothing logs them. */
export interface VhallKeys {
  appKey: string
  secretKey: string
}
export interface LiveMember {
  id: string
  fullName: string
  portrait?: string
}

export async function readKeys(): Promise<VhallKeys> {
  const { vhallAppKey, vhallSecretKey } = (await getVhallKey()) ?? {}
  return { appKey: decrypt(vhallAppKey), secretKey: decrypt(vhallSecretKey) }
}

/** Digest over each field's name and value, in their order, between the secret key and itself. */
export function sign(fields: Record<string, string | number>, secretKey: string): string {
  const text = Object.entries(fields)
    .map(([name, value]) => name + value)
    .join('')
  return bytesToHex(sha256(new TextEncoder().encode(secretKey + text + secretKey)))
}
const nowInSeconds = () => Math.floor(now() / 1000)

export function signedOptions(
  roomid: string,
  { id, fullName }: LiveMember,
  { appKey, secretKey }: VhallKeys,
): SignedOptions {
  const fields = {
    account: id,
    app_key: appKey,
    email: `${id}@${liveService('vhall').mailDomain ?? location.hostname}`,
    roomid,
    signedat: String(nowInSeconds()),
    username: fullName,
  }
  return {
    ...fields,
    sign: sign(fields, secretKey),
    docContent: `#${PLACES.documents}`,
    videoContent: `#${PLACES.player}`,
    plugins: ['chat', 'doc', 'player', 'interactTools'],
    x5_video_fullscreen: true,
    x5_video_type: true,
    sign_type: 0,
  }
}

const LONGEST_NAME = 27
function headOf(path = ''): string {
  if (!path) return ''
  // Put into a cloud store that the company no longer uses: only the site itself may still have it.
  return path.includes('configId') && !isCloudFileOpen()
    ? joinUrl(settings().global.hostName, path)
    : getModuleCoverUrl(path)
}
/** The name and picture that others see in the room. */
export function profileOf(
  { id, fullName, portrait }: LiveMember,
  { appKey, secretKey }: VhallKeys,
): Record<string, string | number> {
  const head = headOf(portrait)
  const nick_name = fullName.length > LONGEST_NAME ? `${fullName.slice(0, LONGEST_NAME)}...` : fullName
  const signed = {
    app_key: appKey,
    ...(head && { head }),
    nick_name,
    sign_type: 0,
    signed_at: nowInSeconds(),
    third_user_id: id,
  }
  return { ...signed, sign: sign(signed, secretKey) }
}
/** Past the request layer: the member's token is none of the service's business. */
export async function updateProfile(member: LiveMember, keys: VhallKeys): Promise<void> {
  const answer = await fetch(`${liveApi('vhall')}/v3/users/open-user/edit`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(profileOf(member, keys)),
  })
  if (!answer.ok) throw new Error(`the live service answered ${answer.status}`)
}
