import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { edition } from '@/common/settings/site'
import { readPosition, toMapPosition, type Place, type Position } from './positions'

export interface MapService {
  /** Root of the service; it signs with the secret that whoever runs the site has agreed on with it. */
  api: string
  /** Address of a picture of the map, with "{z}", "{x}" and "{y}". */
  pictures: string
  key: string
  secret: string
}
export const mapService = (): Partial<MapService> => edition<Partial<MapService>>('mapService', {})

const PATIENCE = 10_000
const CALLBACK = 'jsonpCallback'

/** The service answers with a script. It runs in a frame that has no part in the app, and hands out only what it says. */
function callInFrame(address: string): Promise<unknown> {
  const frame = document.createElement('iframe')
  frame.setAttribute('sandbox', 'allow-scripts')
  frame.hidden = true
  const source = address.replace(/&/g, '&amp;').replace(/"/g, '&quot;')
  const tell = `const tell = (answer) => parent.postMessage({ answer }, '*'); window.${CALLBACK} = tell`
  frame.srcdoc = `<script>${tell}</script><script src="${source}" onerror="tell()"></script>`
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => end(undefined), PATIENCE)
    function end(answer: unknown): void {
      clearTimeout(timer)
      removeEventListener('message', hear)
      frame.remove()
      if (answer) resolve(answer)
      else reject(new Error('no answer of the map service'))
    }
    function hear({ source: sender, data }: MessageEvent<{ answer?: unknown } | null>): void {
      if (sender === frame.contentWindow) end(data?.answer)
    }
    addEventListener('message', hear)
    document.body.append(frame)
  })
}

/** In the order in which they are signed. */
const PARAMS = ['callback', 'key', 'keyword', 'location', 'output', 'region']
export function signedQuery(path: string, params: Record<string, string>, secret: string): string {
  const given = PARAMS.filter((name) => params[name])
  const plain = given.map((name) => `${name}=${params[name]}`).join('&')
  const sig = bytesToHex(md5(new TextEncoder().encode(`${path}?${plain}${secret}`)))
  return given.map((name) => `${name}=${encodeURIComponent(params[name]!)}`).join('&') + `&sig=${sig}`
}

interface Answer {
  status?: number
  message?: string
}
async function ask<T>(path: string, params: Record<string, string> = {}): Promise<T> {
  const { api, key = '', secret = '' } = mapService()
  if (!api) throw new Error('the edition names no map service')
  const query = signedQuery(path, { ...params, callback: CALLBACK, output: 'jsonp', key }, secret)
  const answer = (await callInFrame(`${api}${path}?${query}`)) as Answer
  if (answer.status !== 0) throw new Error(`map service: ${answer.message ?? answer.status}`)
  return answer as T
}

/** Roughly, by the network. */
async function getIpLocation(): Promise<Position | undefined> {
  const { result } = await ask<{ result?: { location?: unknown } }>('/ws/location/v1/ip')
  return readPosition(result?.location)
}

/** People may leave the phone's question unanswered. */
const inTime = <T>(work: Promise<T>): Promise<T> =>
  Promise.race([
    work,
    new Promise<never>((_, reject) => setTimeout(() => reject(new Error('the phone gives no position')), PATIENCE)),
  ])
async function getPhonePosition(): Promise<Position | undefined> {
  const position = readPosition(await inTime(Promise.resolve(window.appPlugin?.getPosition())))
  return position && toMapPosition(position)
}

/** Where the member is; undefined if nothing tells, and then no place stands for it. */
export async function getCurrentPosition(): Promise<Position | undefined> {
  for (const way of [getPhonePosition, getIpLocation])
    try {
      const position = await way()
      if (position) return position
    } catch (error) {
      console.warn('position', error)
    }
  return undefined
}

/** What stands at a place; without an answer only the place itself is known. */
export async function getPositionDescription(
  { lat, lng }: Position,
  title = '',
): Promise<{ title: string; address: string }> {
  interface Found {
    result?: { address?: string; address_reference?: { landmark_l1?: { title?: string } } }
  }
  try {
    const { result = {} } = await ask<Found>('/ws/geocoder/v1', { location: `${lat},${lng}` })
    const { address = '', address_reference: near } = result
    return { title: title || near?.landmark_l1?.title || address, address }
  } catch (error) {
    console.warn('address of a place', error)
    return { title, address: '' }
  }
}

/** `region`: where to look first. */
export async function getPlaceSuggestions(keyword: string, region = ''): Promise<Place[]> {
  if (!keyword) return []
  interface Found {
    data?: { title?: string; address?: string; location?: unknown }[]
  }
  const { data = [] } = await ask<Found>('/ws/place/v1/suggestion', { keyword, region })
  return data.flatMap(({ title = '', address = '', location }) => {
    const position = readPosition(location)
    return position ? [{ title, address, ...position }] : []
  })
}
