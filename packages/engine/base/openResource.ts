import { browseDetailApp, type DetailKind } from '@/common/guests/guests'
import { openThing } from '@/common/navigation/openThing'
import { liveServiceCode } from './liveService'

/** What an administrator put into a block by hand. */
export interface ChosenResource {
  id: string
  /** 1 course, 2 subject, 3 exam, 4 class, 5 survey, 6 live. */
  resourceType: number | string
  /** 3: the subject is an outside activity; stored pages hold it as text too. */
  subjectType?: number | string
  url?: string
  name?: string
  [field: string]: unknown
}
const GUEST_KINDS: Record<string, DetailKind> = { 1: 1, 2: 2, 4: 3 }

export async function openResource(
  { id, resourceType, subjectType, url, name }: ChosenResource,
  homeConfigId: string,
): Promise<unknown> {
  if (browseDetailApp(GUEST_KINDS[resourceType])) return
  const home = { homeConfigId: homeConfigId || undefined }
  switch (Number(resourceType)) {
    case 1:
      return openThing('course', id, { entrance: 5, ...home })
    case 2:
      return Number(subjectType) === 3 ? openThing('activity', id, { url, name }) : openThing('subject', id, home)
    case 3:
      return openThing('exam', id, home)
    case 4:
      return openThing('class', id, home)
    case 5:
      return openThing('survey', id, home)
    case 6:
      return openThing('live', id, { newliveType: liveServiceCode(), ...home })
  }
}
