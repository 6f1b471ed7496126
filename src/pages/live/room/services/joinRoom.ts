import { hasContainer } from '@/common/platform/container'
import { isHarmony } from '@/common/platform/platform'
import type { LiveRoom, ServiceName } from '../../shared/live.types'
import type { RoomLine, RoomListener } from '../../shared/roomLine.types'
import type { OwnTalk } from './ownLines'
import type { From } from './pluginLine'

/** The container's live plug-in plays rooms of the first service on Android and iOS; everywhere else the services play in the page. */
export const hasLivePlugin = (service: ServiceName): boolean => service === 'gensee' && hasContainer() && !isHarmony

export async function joinRoom(
  service: ServiceName,
  room: LiveRoom,
  listener: RoomListener,
  from: From,
  own: OwnTalk,
): Promise<RoomLine> {
  if (hasLivePlugin(service)) return (await import('./pluginLine')).joinPluginRoom(room, listener, from, own)
  return service === 'gensee'
    ? (await import('./genseeLine')).joinGenseeRoom(room, listener, own)
    : (await import('./vhallLine')).joinVhallRoom(room, listener)
}
