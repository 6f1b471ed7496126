import { onScopeDispose, ref, shallowRef } from 'vue'
import { toast } from '@/common/feedback/feedback'
import { drawLottery, type LotteryPrizeRecord } from '../shared/lottery.api'
import { refusalText } from '../shared/refusalText'

const QUICK = 70
/** Cells that the light still passes once the result is known, slower and slower. */
const LAST_CELLS = 8

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/** One draw after another over `count()` cells: a light runs while the service draws, and comes to rest on what was drawn. */
export function useDraw(count: () => number) {
  const lit = ref(-1)
  const isDrawing = ref(false)
  const result = shallowRef<LotteryPrizeRecord>()
  let isOver = false
  let running: ReturnType<typeof setInterval> | undefined
  onScopeDispose(() => {
    isOver = true
    clearInterval(running)
  })

  const step = () => (lit.value = (lit.value + 1) % Math.max(1, count()))
  async function comeToRest(place: number): Promise<void> {
    const isAway = () => !isOver && lit.value !== place
    for (let left = LAST_CELLS; !isOver && left > 0; left--) {
      step()
      await wait(QUICK)
    }
    for (let pause = QUICK; isAway(); pause += 25) {
      step()
      await wait(pause)
    }
  }

  async function draw(activityId: string, placeOf: (record: LotteryPrizeRecord) => number): Promise<boolean> {
    if (isDrawing.value) return false
    isDrawing.value = true
    running = setInterval(step, QUICK)
    try {
      const record = await drawLottery(activityId)
      clearInterval(running)
      const place = placeOf(record)
      if (place >= 0) await comeToRest(place)
      if (!isOver) result.value = record
      return true
    } catch (failure) {
      lit.value = -1
      if (!isOver) toast(refusalText(failure, 'mrl.mall.drawLost'))
      return false
    } finally {
      clearInterval(running)
      isDrawing.value = false
    }
  }
  return { lit, isDrawing, result, draw }
}
