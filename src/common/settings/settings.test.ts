import { beforeEach, expect, test } from 'vitest'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { getLocalBackendUrl, joinUrl, settings } from './settings'

beforeEach(() => {
  window._domain_ = 'https://learn.example.com/app/share'
  window._isOpenChangeSite_ = false
  useSysStore().$reset()
})

test('addresses come from the share root, until the member chose a site', () => {
  expect(settings().global).toMatchObject({
    hostName: 'https://learn.example.com',
    backendUrl: 'https://learn.example.com/',
    oauthUrl: 'https://learn.example.com/oauth',
    shareUrl: 'https://learn.example.com/app/share',
  })
  localStorage.setItem('_app_url_temp_root', 'https://other.example.com/site/')
  expect(settings().global).toMatchObject({
    hostName: 'https://other.example.com/site',
    backendUrl: 'https://other.example.com/site/',
    oauthUrl: 'https://other.example.com/site/oauth',
    shareUrl: 'https://learn.example.com/app/share',
  })
  // Damaged, it counts as none.
  localStorage.setItem('_app_url_temp_root', 'undefined')
  expect(settings().global.hostName).toBe('https://learn.example.com')
  localStorage.removeItem('_app_url_temp_root')
  expect(settings().global.hostName).toBe('https://learn.example.com')
})

test('the back end follows the chosen site as it was stored, and a path joins with one slash', () => {
  localStorage.setItem('_app_url_temp_root', 'https://other.example.com')
  window._isOpenChangeSite_ = true
  expect(getLocalBackendUrl()).toBe('https://other.example.com')
  expect(joinUrl(getLocalBackendUrl(), '/api/v1/x')).toBe('https://other.example.com/api/v1/x')
  useSysStore().SYSTEM_SET_SETTING_DATA({ resourceConfigs: [{ id: 'default', viewUrl: 'https://files.example.com/' }] })
  expect(getLocalBackendUrl(true)).toBe('https://files.example.com/')
})
