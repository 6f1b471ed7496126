/*
 * Turns the package in the editor into the fields sent for a draft or for publishing, and tells
 * what still prevents publishing. Both builders copy the held lists and number them in their
 * present order. They check nothing themselves, so `whyNotPublished` has to be asked before
 * `publishFields` is sent.
 */
import type { AudienceMember, PackageItem } from '../packages.api'
import { PUBLISHED } from '../packageState'
import type { Notice, WorkingPackage } from './learningPackage.store'
import { numbered } from './packageFiles'

/** What was just picked bears its own id and name. */
export type PickedItem = PackageItem & { name?: string }
/**
 * Recommended items carry `businessId`; picked ones have it empty and fall back to `id`.
 */
const idOf = ({ businessId, id = '' }: PickedItem) => businessId || id
const nameOf = ({ name, businessName }: PickedItem) => name || businessName
/** The service reads no list as an empty text. */
const listText = (list: readonly unknown[]) => (list.length ? JSON.stringify(list) : '')

/** As it stands, to go on with later. */
export function draftFields(held: WorkingPackage, members: readonly AudienceMember[]) {
  // The notice is left out of a draft, and `id` and `finishTime` are taken out to be added back in
  // another form.
  const { id, finishTime, notice: _, ...fields } = held
  const items = held.pushObjects.map((item) => ({
    businessId: idOf(item),
    businessName: nameOf(item),
    businessType: item.businessType,
    isRequired: item.isRequired,
  }))
  return {
    ...fields,
    ...(id && { id }),
    finishTime: finishTime ?? '',
    pushObjects: listText(numbered(items)),
    attachments: listText(numbered(held.attachments)),
    audienceItems: listText(members),
  }
}

/**
 * Unlike a draft, empty lists are sent as '[]', `isRequired` becomes 1 or 0, and members are cut
 * down to three fields.
 */
export function publishFields(held: WorkingPackage, members: readonly AudienceMember[], notice: Notice) {
  const { id, name, coverPath, description, shelves, finishTime, requestId } = held
  const items = held.pushObjects.map((item) => ({
    businessId: idOf(item),
    businessType: item.businessType,
    businessName: nameOf(item),
    isRequired: item.isRequired ? 1 : 0,
  }))
  return {
    ...(id && { id }),
    name,
    coverPath,
    description,
    shelves,
    finishTime: finishTime ?? '',
    status: PUBLISHED,
    attachments: JSON.stringify(numbered(held.attachments)),
    pushObjects: JSON.stringify(numbered(items)),
    audienceItems: JSON.stringify(members.map(({ joinId, joinName, joinType }) => ({ joinId, joinName, joinType }))),
    requestId,
    isNotice: Number(notice.isNotice),
    noticeContent: notice.isNotice ? notice.noticeContent.trim() : '',
  }
}

/** Key of the first reason why it can't be published yet. */
export function whyNotPublished(
  { name, pushObjects, finishTime }: WorkingPackage,
  members: readonly AudienceMember[],
  now: number,
): string | undefined {
  if (!name.trim()) return 'mrl.397911144892862464'
  if (!pushObjects.length) return 'mrl.397911561001373696'
  if (!members.length) return 'mrl.102355'
  // At least one item must be required; a package of optional ones is refused.
  if (!pushObjects.some(({ isRequired }) => isRequired)) return 'mrl.102354'
  // No finish time is fine, but one equal to `now` is already too late.
  if (finishTime && finishTime <= now) return 'mrl.102356'
  return undefined
}
