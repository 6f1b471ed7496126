/*
 * Plays the map service for the local site: it locates the caller, names the place nearest to a
 * point, suggests places by keyword and draws the ground. The three data routes go through one
 * wrapper, which works out the signature again from the query and sends the result as a call to
 * the function that the request names. They share one short list of places. The pictures need no
 * signature and look the same for each zoom and position.
 */
import { createHash } from 'node:crypto'
import { type GuestCall, open, refuse, reply, say, type SiteAnswers } from '~/local/site/types'

/** What the map service and this site have agreed on. */
export const mapKeys = { key: 'starriver-map', secret: 'starriver-map-secret' }

/** The plants of the company, in the map's own coordinates. */
const places = () =>
  [
    [say('星河科技总部', 'Starriver head office'), say('滨河路 18 号', '18 Riverside Road'), 31.2304, 121.4737],
    [say('星河一厂', 'Starriver plant 1'), say('工业大道 6 号', '6 Industry Avenue'), 31.2352, 121.4805],
    [say('星河培训中心', 'Starriver training centre'), say('学院路 2 号', '2 College Road'), 31.2268, 121.4689],
  ].map(([title, address, lat, lng]) => ({ title, address, location: { lat: Number(lat), lng: Number(lng) } }))

/** Answers as a script, and only to whoever has signed the question. */
const answer = (path: string, make: (call: GuestCall) => object) =>
  open((call) => {
    const { sig, ...query } = call.query
    // The digest depends on this order and leaves out empty parameters, so the asking side must
    // join the same names in the same way: `key=a&region=b`, not `region=b&key=a`.
    const signed = ['callback', 'key', 'keyword', 'location', 'output', 'region']
      .filter((name) => query[name])
      .map((name) => `${name}=${query[name]}`)
      .join('&')
    const own = createHash('md5').update(`${path}?${signed}${mapKeys.secret}`).digest('hex')
    // The name is written into the script as code, so it may hold only letters, digits and
    // underscores; `a.b` is refused.
    if (!/^\w+$/.test(query.callback ?? '')) refuse(400, 'no callback', 400)
    const isSigned = sig === own && query.key === mapKeys.key
    const body = isSigned ? { status: 0, ...make(call) } : { status: 111, message: 'the signature is wrong' }
    return reply(`${query.callback}(${JSON.stringify(body)})`, { 'content-type': 'text/javascript' })
  })

export default {
  'GET map/ws/location/v1/ip': answer('/ws/location/v1/ip', () => ({ result: { location: places()[0]!.location } })),
  'GET map/ws/geocoder/v1': answer('/ws/geocoder/v1', ({ query }) => {
    const [lat = 0, lng = 0] = String(query.location).split(',').map(Number)
    const far = ({ location }: ReturnType<typeof places>[number]) => Math.hypot(location.lat - lat, location.lng - lng)
    // Sorting in place is fine here, as `places()` makes a new list at each call. Latitude comes
    // first: `31.235,121.48` finds plant 1.
    const [near] = places().sort((one, other) => far(one) - far(other))
    return { result: { address: near!.address, address_reference: { landmark_l1: { title: near!.title } } } }
  }),
  'GET map/ws/place/v1/suggestion': answer('/ws/place/v1/suggestion', ({ query }) => ({
    data: places().filter(({ title }) => String(title).includes(String(query.keyword))),
  })),
  // Plain ground with two streets.
  'GET map/pictures/:z/:x/:y': open(() =>
    reply(
      '<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><path fill="#eef1ea" d="M0 0h256v256H0z"/><path stroke="#fff" stroke-width="14" d="M0 90h256M170 0v256"/><path stroke="#fff" stroke-width="6" d="M0 200h256M60 0v256"/></svg>',
      { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
    ),
  ),
} satisfies SiteAnswers
