import { ZONE } from '@/common/clock'
import type { CurrentUser } from '@/common/identity/session.types'
import { t } from '@/common/i18n/i18n'
import { getQueryStringByUrl } from '@/common/settings/addresses'
import type { LiveRoom } from '../shared/live.types'

/** The form as it is filled in. */
export interface RoomFields {
  subject: string
  coverPath: string
  /** Milliseconds. */
  startTime: number | null
  /** Minutes. */
  estimateDuration: number | null
  genseeDesc: string
  viewPerson: boolean
  viewPersonExternal: boolean
  isDisplaySystem: boolean
}
/** A room as it is sent. */
export interface LiveRoomForm extends Omit<
  RoomFields,
  'startTime' | 'viewPerson' | 'viewPersonExternal' | 'isDisplaySystem'
> {
  id?: string
  /** Date and minute in the servers' zone, as text. */
  startTime: string
  viewPerson: 0 | 1
  viewPersonExternal: 0 | 1
  isDisplaySystem: 0 | 1
  organizationId?: string
  /** JSON text of a list. */
  audienceItems?: string
  lecturers?: string
  releaseUserId?: string
  releaseOrgId?: string
}
/** A room as it comes to be changed. */
export type EditedRoom = LiveRoom & Partial<Record<'viewPerson' | 'viewPersonExternal' | 'isDisplaySystem', number>>

export const emptyRoom = (): RoomFields => ({
  subject: '',
  coverPath: '',
  startTime: null,
  estimateDuration: null,
  genseeDesc: '',
  viewPerson: true,
  viewPersonExternal: false,
  isDisplaySystem: true,
})

export const fieldsOf = ({
  subject,
  coverPath = '',
  startTime,
  estimateDuration,
  genseeDesc = '',
  ...room
}: EditedRoom): RoomFields => ({
  subject,
  coverPath,
  startTime,
  estimateDuration: estimateDuration ?? null,
  genseeDesc,
  viewPerson: Number(room.viewPerson) === 1,
  viewPersonExternal: Number(room.viewPersonExternal) === 1,
  isDisplaySystem: Number(room.isDisplaySystem) === 1,
})

const NAME = /^[\u4E00-\u9FA5_a-zA-Z0-9]+$/
/** What is wrong with a room, by field. */
export const faultsOf = ({ subject, startTime, estimateDuration, viewPerson, viewPersonExternal }: RoomFields) => ({
  subject: !subject.trim() ? t('mrl.103963') : !NAME.test(subject) && t('mrl.103955') + t('mrl.103710'),
  startTime: !startTime && t('mrl.103964'),
  estimateDuration: estimateDuration === null ? t('mrl.103967') : estimateDuration <= 0 && t('mrl.1072984', { 1: 1 }),
  viewPerson: !viewPerson && !viewPersonExternal && t('mrl.103958'),
})

const flag = (is: boolean) => (is ? 1 : 0)
export function completeForm(fields: RoomFields, member: CurrentUser | undefined, id?: string): LiveRoomForm {
  const company = member?.companyOrganization ?? member?.rootOrganization
  return {
    ...fields,
    startTime: new Date(fields.startTime! + ZONE).toISOString().slice(0, 16).replace('T', ' '),
    viewPerson: flag(fields.viewPerson),
    viewPersonExternal: flag(fields.viewPersonExternal),
    isDisplaySystem: flag(fields.isDisplaySystem),
    organizationId: member?.organization?.id,
    ...(member && {
      audienceItems: JSON.stringify([{ joinId: company?.id, joinType: '2', joinName: company?.name }]),
      lecturers: JSON.stringify([{ lecturerId: member.id, lecturerType: '1', lecturerName: member.fullName }]),
      releaseUserId: member.id,
      releaseOrgId: member.organization?.id,
    }),
    ...(id && { id }),
  }
}

/** The address for guests, which also names the attendee where the service has issued one. */
export function outerAddress(outsideUrl: string, attendeeUrl = ''): string {
  const joinId = getQueryStringByUrl('id', attendeeUrl).split('_')[1]
  return joinId
    ? `${outsideUrl}${outsideUrl.includes('?') ? '&' : '?'}joinId=${encodeURIComponent(joinId)}`
    : outsideUrl
}

/** Texts to send on. There is none for guests before their code is known. */
export function packageJoinShareTemplate(
  innerUrl: string,
  outerUrl: string,
  outerKey: string,
  name: string,
): { inner: string; outer: string } {
  const invitation = `${t('mrl.103708')}${name}`
  return {
    inner: `${invitation}\n${innerUrl}`,
    outer: outerUrl && outerKey ? `${invitation}\n${outerUrl}\n${t('mrl.live.create.code')}${outerKey}` : '',
  }
}
