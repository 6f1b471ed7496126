/*
 * Turns a scanned record into an action: its business type picks an entry from one table, which
 * opens a thing, signs in to a class session, checks in to a class or draws a lottery. Callers use
 * parseRecord to get a record out of a text, and scanParams to act on it. The class and lottery
 * actions tell their result themselves in an alert or a toast; a failure that they don't catch
 * goes on to the caller.
 */
import { dispatch } from '@/common/dispatch'
import { alertBox, confirmBox, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { askHere } from '@/common/navigation/stillHere'
import { errorCodeStrings, errorMessage } from '@/common/feedback/errorCodes'
import { codeOf, statusOf } from '@/common/request/failure'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { QrBusiness } from '@/contracts/device'

/** A text that is the JSON of a record; nothing for any other. */
export function parseRecord(text: string): Record<string, unknown> | undefined {
  try {
    const record: unknown = JSON.parse(text)
    // Texts such as "12" or "null" are valid JSON too, but give undefined here.
    return typeof record === 'object' && record !== null ? (record as Record<string, unknown>) : undefined
  } catch {
    return undefined // Most codes are addresses.
  }
}

type Open = (id: string, record: QrBusiness) => unknown

const say = (key: string) => toast(t(key), { duration: 2000 })

/** Signing in to a session of a class. */
async function signIn(signId: string, { classId = '', timeStamp = '', signType }: QrBusiness): Promise<void> {
  // The kind may come as 1 or '1'; a missing one becomes NaN and so counts as not the first.
  const isFirstKind = Number(signType) === 1
  const { id } = await dispatch('qrSign', { signId, classId, timeStamp, signType })
  if (!id) return say(isFirstKind ? 'mrl.422263691443048448' : 'mrl.101931')
  if (isFirstKind) return alertBox({ message: t('mrl.422266140228718592') })
  const { paasTrainSwitch } = useSysStore()
  if (paasTrainSwitch === 0 || paasTrainSwitch === 1) return alertBox({ message: t('mrl.105126') })
  const wantsDetails = await confirmBox({
    title: t('mrl.105126'),
    message: t('mrl.439941178134237184'),
    messageAlign: 'left',
    cancelButtonText: t('mrl.105041'),
    confirmButtonText: t('mrl.105044'),
  })
  // Whoever declines the details causes no request for a page id, and an empty id opens nothing.
  const page = wantsDetails && (await askHere(() => dispatch('getPaasPageId', 'classDetails', 2)))
  if (page) await openPage({ path: `/paasrend/${page}`, query: { titleName: '', pid: classId } })
}

async function checkIn(classId: string): Promise<void> {
  await alertBox({ message: t((await dispatch('qrReport', { classId })) === 1 ? 'mrl.101932' : 'mrl.101933') })
}

async function drawLottery(activityId: string): Promise<void> {
  try {
    await dispatch('homeGetLottery', { activityId })
    await say('mrl.213528616594706432')
  } catch (failure) {
    // Over, or had before: the service says so itself.
    const code = codeOf(failure)
    // The service's own words are shown for a code listed in errorCodeStrings or for status 422;
    // other failures get the general text.
    const isTold = (code && errorCodeStrings[code]) || statusOf(failure) === 422
    toast(isTold ? errorMessage(failure) : t('mrl.202423'), { duration: 2000 })
  }
}

/** What opens by the business type of a scanned record. Addresses number their types otherwise. */
const OPENERS: Record<number, Open> = {
  0: (id) => openThing('course', id),
  1: (id) => openThing('subject', id),
  2: (id) => openThing('exam', id, { from: 'qrcode' }),
  3: (id) => openThing('live', id, { newliveType: 3 }),
  4: (id) => openThing('survey', id),
  5: (id) => openThing('class', id),
  // One type covers two actions: with a classId the id is that of the sign-in, without one it is
  // the class itself.
  6: (id, record) => (record.classId ? signIn(id, record) : checkIn(id)),
  7: drawLottery,
  15: (id) => openThing('live', id, { newliveType: 7 }),
}

export async function scanParams(record: QrBusiness): Promise<void> {
  // A type given as '2' becomes 2 and opens an exam; a missing one becomes NaN, matches no entry
  // and is only logged.
  const open = OPENERS[Number(record.businessType)]
  if (open) await open(String(record.businessId ?? ''), record)
  else console.info('not thing to do')
}
