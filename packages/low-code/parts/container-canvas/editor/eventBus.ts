import { provide } from 'vue'

type Hear = (payload: never) => void

/** Between the panels of the page designer and the widgets on its canvas, which find it under this name. */
export function provideEventBus() {
  const heard = new Map<string, Set<Hear>>()
  const bus = {
    $on: (event: string, hear: Hear) => void heard.set(event, (heard.get(event) ?? new Set()).add(hear)),
    $off: (event: string, hear: Hear) => void heard.get(event)?.delete(hear),
    $emit: (event: string, payload: unknown) => heard.get(event)?.forEach((hear) => hear(payload as never)),
  }
  provide('eventBus', bus)
  return bus
}
