/*
 * Checks how addresses of videos become playlists: by rule beside a stored mp4, from a list that
 * names them, and for cloud files with token and tenant host. The stores are filled before each
 * test, because the functions read company, login and streaming flag from there.
 */
import { beforeEach, expect, test } from 'vitest'
import { useLoginStore } from '@/common/stores/login/login.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { m3u8replace, replaceCloudFileSourceList, replaceCloudFileUrl, replacem3u8resources } from './addresses'

beforeEach(() => {
  useSysStore().settingData = { domainValue: 'learn.example.com' }
  useLoginStore().authorization = 'Bearer__a__b='
  usePlayersStore().ALI_VIDEO_FLAG(true)
})

// The first address is cut at ".mp4", which also drops the query, and loses "safe" but not the
// slashes around it, hence "//". Without ".mp4" or "http" an address stays as it is.
test.each([
  ['https://x/safe/a.mp4?t=1', undefined, 'https://x//a/index.m3u8'],
  ['https://x/a.mp4', 'https://x/listed.m3u8', 'https://x/listed.m3u8'],
  ['https://x/a.webm', undefined, 'https://x/a.webm'],
  ['file:///a.mp4', undefined, 'file:///a.mp4'],
])('a streaming company plays %s (%s) as %s', (address, listed, played) => {
  expect(m3u8replace(address, listed)).toBe(played)
  usePlayersStore().ALI_VIDEO_FLAG(false)
  expect(m3u8replace(address, listed)).toBe(address)
})

test('lists are rewritten in place', () => {
  const list = [
    { id: '1', def: 0, path: 'https://x/a.mp4', m3u8Path: 'https://x/1.m3u8' },
    { id: '2', def: 4, path: 'https://x/a.mp3', m3u8Path: 'https://x/2.m3u8' },
  ]
  // Only `def` below 4 takes the listed playlist, so the second entry keeps its mp3.
  expect(replacem3u8resources(list, true)).toBe(list)
  expect(list.map(({ path }) => path)).toEqual(['https://x/1.m3u8', 'https://x/a.mp3'])
  // The 2 behind "isCloud=" is carried over from the old path, and the token's "=" is encoded as
  // %3D.
  const cloud = replaceCloudFileSourceList([{ id: '7', def: 0, path: 'x?isCloud=2' }])
  expect(cloud[0].path).toBe(
    'https://learn.example.com/api/v1/file-agent/file/cloud/index.m3u8?attachmentId=7&access_token=a__b%3D&isCloud=2',
  )
})

test('guests ask without a token, and the own host keeps its scheme', () => {
  expect(replaceCloudFileUrl('7', true, '', true)).toBe(
    'https://learn.example.com/api/v1/file-agent/file/guest/index.m3u8?attachmentId=7',
  )
  // Host and `domainValue` agree once scheme and path are cut off, so http stays.
  window._domain_ = 'http://learn.example.com/app/'
  expect(replaceCloudFileUrl('7', true, '', true)).toMatch(/^http:\/\/learn\.example\.com\/api\//)
})
