import { RequestFailure } from '@/common/request/failure'

const PATIENCE = 8000
interface Line {
  id: string
  text: string
}
interface Sent extends Line {
  settle?: () => void
}

/**
 * Services name lines anew, and some tell that one was taken only by sending it back. An own line is known by its id
 * where the service keeps it, else by its text; one that comes late, or was sent again, still finds its place.
 */
export function makeOwnLines() {
  let sent: Sent[] = []
  const known = new Map<string, string>()
  function take(serviceId: string, own: Sent): string {
    sent = sent.filter((line) => line !== own)
    known.set(serviceId, own.id)
    own.settle?.()
    return own.id
  }
  return {
    /** Settles once the service has the line. `refuse` is for a service that says no; without any word it fails after a while. */
    deliver: (line: Line, send: (refuse: (failure: unknown) => void) => void): Promise<void> =>
      new Promise((resolve, reject) => {
        const own = sent.find(({ id }) => id === line.id) ?? { ...line }
        if (!sent.includes(own)) sent.push(own)
        const timer = setTimeout(() => reject(new RequestFailure(0, {}, 'no answer from the room')), PATIENCE)
        own.settle = () => {
          clearTimeout(timer)
          resolve()
        }
        send((failure) => {
          clearTimeout(timer)
          sent = sent.filter((one) => one !== own)
          reject(failure)
        })
      }),
    /** The service has answered for this line. */
    confirm(serviceId: string, id: string): void {
      const own = sent.find((line) => line.id === id)
      if (own && !known.has(serviceId)) take(serviceId, own)
    },
    /** The id that the page knows a line by. */
    nameOf(serviceId: string, text: string, isOwn: boolean): string {
      const own =
        sent.find(({ id }) => id === serviceId) ?? (isOwn ? sent.find((line) => line.text === text) : undefined)
      return known.get(serviceId) ?? (own ? take(serviceId, own) : serviceId)
    },
  }
}
/** They outlast a connection: whoever comes in again gets the lines of before under the service's names. */
export const makeOwnTalk = () => ({ lines: makeOwnLines(), asked: makeOwnLines() })
export type OwnTalk = ReturnType<typeof makeOwnTalk>
