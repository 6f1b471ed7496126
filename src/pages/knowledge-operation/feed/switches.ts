import type { Actions } from '@/common/dispatch'
import { readText } from '@/common/stored'
import { getSharingSwitches } from '../shared/article.api'

type Switches = Awaited<ReturnType<Actions['shareAcountsHotApi']>>

export async function shareAcountsHotApi(): Promise<Switches> {
  const { data } = await getSharingSwitches()
  const switches = readText<Switches | undefined>(data?.value, undefined)
  // What can't be read says nothing about the area: it is no "closed".
  if (!switches) throw new Error('the area’s switches can’t be read')
  return switches
}
