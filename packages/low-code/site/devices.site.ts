/*
 * Lists, counts, changes and removes devices in an inventory that is made once and then kept in
 * the state 'lowCodeDevices'. The list and its count go through the same search, so the total fits
 * the pages. Checks and removals change the stored array itself, and later calls see them.
 */
import { makeId, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeDevices, STAGES, type Device } from './devices'

const inventory = ({ state }: Pick<SiteCall, 'state'>) => state('lowCodeDevices', makeDevices)

type Query = Partial<Record<keyof Device, unknown>> & { sort_price?: string; sort_bought?: string }
const isWithin = (value: number | string, range: unknown) => {
  const [from, to] = range as [string, string]
  // Both ends count. Prices are compared as numbers, since '900' would come after '1000' as text;
  // dates written year first sort correctly as text.
  return typeof value === 'number' ? value >= Number(from) && value <= Number(to) : value >= from && value <= to
}
const asList = (value: unknown) => (Array.isArray(value) ? value : [value]).map(String)

/** Finds by part of a name, by codes, and between two values, as data objects do. */
function found(call: SiteCall): Device[] {
  const { name, state, hall, stage, bought, price, sort_price, sort_bought } = call.body as Query
  // An absent or empty value leaves its condition out, but an empty list is truthy and matches
  // nothing. filter gives a new array, so the sorting below leaves the stored order alone.
  const devices = inventory(call).filter(
    (device) =>
      (!name || asList(name).some((part) => `${device.name} ${device.number}`.includes(part))) &&
      (!state || asList(state).includes(device.state)) &&
      (!hall || asList(hall).includes(device.hall)) &&
      (!stage || asList(stage).includes(device.stage)) &&
      (!price || isWithin(device.price, price)) &&
      (!bought || isWithin(device.bought, bought)),
  )
  // Price wins if both orders are asked for.
  const key = sort_price ? 'price' : sort_bought ? 'bought' : undefined
  if (!key) return devices
  const sign = (sort_price ?? sort_bought) === 'desc' ? -1 : 1
  return devices.sort((one, other) => (one[key] < other[key] ? -sign : Number(one[key] > other[key]) * sign))
}
const deviceOf = (call: SiteCall) => inventory(call).findIndex(({ id }) => id === call.body.id)
const gone = () => ({ code: 404, message: say('这台设备不在台账里了。', 'This device is no longer listed.') })

/** The device inventory: a data object of the sample company with 2,000 records. */
export default {
  'POST gwapi/v1/saas/demo/device/list': (call) => {
    const { current = 1, size = 10 } = call.body
    // Pages count from 1: page 2 of size 10 takes places 10 to 19.
    const devices = found(call).slice((current - 1) * size, current * size)
    return { code: 0, datas: devices.map((device) => ({ ...device, stage_id_static: device.stage })) }
  },
  'POST gwapi/v1/saas/demo/device/list/count': (call) => ({ code: 0, data: found(call).length }),
  'POST gwapi/v1/saas/demo/device/by-ids': (call) => ({
    code: 0,
    datas: inventory(call).filter(({ id }) => asList(call.body.query_id_custom).includes(id)),
  }),
  'GET gwapi/v1/saas/demo/device/round': (call) => ({
    code: 0,
    datas: inventory(call)
      .slice(0, 3)
      .map(({ id, name }) => ({ id, name, points: ['油位', '温度'].map((point) => ({ id: point, point })) })),
  }),
  'POST gwapi/v1/saas/demo/device/check': (call) => {
    const at = deviceOf(call)
    if (at < 0) return gone()
    inventory(call)[at]!.checks++
    return { code: 0 }
  },
  'POST gwapi/v1/saas/demo/device/remove': (call) => {
    const at = deviceOf(call)
    // Without this check, -1 would make splice remove the last device.
    if (at < 0) return gone()
    inventory(call).splice(at, 1)
    return { code: 0 }
  },
  'POST gwapi/v1/saas/demo/device-stage/list': () => ({
    code: 0,
    datas: STAGES.map((stage, n) => {
      const [zh = '', en = ''] = stage.split(' | ')
      // The place in STAGES yields the id that makeDevices writes into stage, so a new order there
      // changes what existing ids mean.
      return { 'device-stage-id': makeId('lowCodeStage', n), 'device-stage-name': say(zh, en) }
    }),
  }),
  'POST gwapi/v1/saas/demo/device-grade/list': ({ member }) => ({
    code: 0,
    datas: [{ student: member.id, stage: makeId('lowCodeStage', 1), grade: 2 }],
  }),
} satisfies SiteAnswers
