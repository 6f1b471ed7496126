import { t } from '@/common/i18n/i18n'
import type { ClassDrawPrize, ClassDrawRecord } from '../teacher.api'

export interface FormPrize extends Omit<ClassDrawPrize, 'prizeTotalNum' | 'type'> {
  prizeTotalNum: number | null
  /** It came from the server: once published, others count on it. */
  isGetData?: boolean
  /** Somebody has won it: it can't be taken away any more. */
  isReceived?: boolean
}
export interface DrawForm {
  /** Known once it was saved: from then on the same lottery is changed. */
  id: string
  businessId: string
  name: string
  beginTime: number | null
  endTime: number | null
  descriptionText: string
  isLotteryAgain: string
  prizes: FormPrize[]
}
export const emptyPrize = (): FormPrize => ({ name: '', awardsName: '', prizeTotalNum: null, imgId: '', imgPath: '' })
export const emptyDraw = (): DrawForm => ({
  id: '',
  businessId: '',
  name: '',
  beginTime: null,
  endTime: null,
  descriptionText: '',
  isLotteryAgain: '0',
  prizes: [emptyPrize()],
})

export const fromRecord = (record: ClassDrawRecord): Omit<DrawForm, 'id'> => ({
  businessId: record.lotteryActivityModuleList?.[0]?.businessId ?? '',
  name: record.name,
  beginTime: record.beginTime,
  endTime: record.endTime,
  descriptionText: record.descriptionText ?? '',
  isLotteryAgain: String(record.isLotteryAgain),
  prizes: (record.prizes ?? []).map(
    ({ name = '', awardsName = '', prizeTotalNum = 0, imgId = '', imgPath = '', isReceived }) => ({
      name,
      awardsName,
      prizeTotalNum,
      imgId,
      imgPath,
      isGetData: true,
      isReceived,
    }),
  ),
})

/** What others count on once a lottery is published: the class and the prizes; later its times and numbers too. */
export function drawLocks(
  status: number,
  { beginTime, endTime }: Pick<DrawForm, 'beginTime' | 'endTime'>,
  now: number,
) {
  const isPublished = status === 1 || status === 2
  const isOver = isPublished && now > (endTime ?? Infinity)
  const isRunning = isPublished && !isOver && now >= (beginTime ?? Infinity)
  return { prizes: isPublished, begin: isRunning || isOver, end: isOver }
}

const MOST = 9999
/** The first reason why it can't be saved. `isOver`: its end stands fast, yet its name and its rules can still be put right. */
export function drawFault(form: DrawForm, now: number, isOver = false): string {
  const { businessId, name, beginTime, endTime, prizes } = form
  if (!businessId) return t('mrl.102533')
  if (!name.trim()) return t('mrl.102514')
  if (!beginTime) return t('mrl.102534')
  if (!endTime) return t('mrl.102535')
  if (endTime <= now && !isOver) return t('mrl.102536')
  if (endTime <= beginTime) return t('mrl.102537')
  if (!prizes.length) return t('mrl.teacher.noPrize')
  for (const [place, prize] of prizes.entries()) {
    const count = prize.prizeTotalNum
    if (!prize.name.trim()) return t('mrl.teacher.prizeName', [place + 1])
    if (!prize.awardsName.trim()) return t('mrl.teacher.awardName', [place + 1])
    // An emptied field is no number: sent, it would arrive as nothing.
    if (!count || !Number.isInteger(count) || count < 1 || count > MOST) return t('mrl.teacher.prizeCount', [place + 1])
  }
  return ''
}

const FIXED = { moduleType: 2, operationType: 2, type: 1, accessType: 1, skinId: 'skin1' }
/** As the service takes it. `loadedClass`: the class that the lottery belonged to when it was loaded. */
export function drawBody({ prizes, id, ...form }: DrawForm, className: string, loadedClass: string) {
  return {
    ...FIXED,
    ...form,
    name: form.name.trim(),
    className,
    ...(loadedClass && { businessId: loadedClass, newBusinessId: form.businessId }),
    ...(id && { id }),
    prizeListJson: JSON.stringify(
      prizes.map(({ isGetData: _, isReceived: __, ...prize }) => ({
        ...prize,
        name: prize.name.trim(),
        awardsName: prize.awardsName.trim(),
        type: 1,
      })),
    ),
  }
}
