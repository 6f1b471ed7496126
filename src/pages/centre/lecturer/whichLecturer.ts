import { root } from '@/common/root'
import { ownLecturer } from '~/packages/center-components/base/ownLecturer'

/** The lecturer that a page was opened for; entries on homes name none and mean the signed-in one. */
export const whichLecturer = async (named?: string): Promise<string> =>
  named || root.global.currentUser?.lecturerId || (await ownLecturer()).id
