/*
 * Runs the workflow store against a replaced transport, so that request, conversion and store are
 * tested together. Each test fills `answers`, keyed by the path after gwapi/v1/ without its query,
 * then calls setInitData and reads the store. The store and the transport are reset around each
 * test, as both outlive it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useWorkFlow } from './useWorkFlow'

/**
 * A path that has no entry here is answered with status 200 and code 1, which is how a refusal is
 * played.
 */
let answers: Record<string, unknown>
beforeEach(() => {
  useWorkFlow().cleanData()
  setTransport(({ url }) => {
    const [, path] = /gwapi\/v1\/([^?]+)/.exec(url)!
    return Promise.resolve({ status: 200, body: JSON.stringify(answers[path!] ?? { code: 1, message: 'no' }) })
  })
})
afterEach(() => {
  setTransport()
  vi.restoreAllMocks()
})

test('a new definition gets title, rights and the process itself; its listeners stand by their events', async () => {
  // The id is larger than a JavaScript number can hold exactly, so the test expects its digits
  // back as a string.
  const listener = { event: [{ keyValue: 3, data: '[{"resourceId":1900000000000000001,"resourceName":"归档"}]' }] }
  const content = JSON.stringify({ config: { eventListeners: [listener] }, node: { globalNodeId: 1234 } })
  answers = { 'paas-mgr/workflow/procdef/7': { code: 0, data: { id: '7', name: '请假', content } } }
  const flow = useWorkFlow()
  await flow.setInitData({ flowType: 'process', id: '7' })
  expect(flow.globalData).toMatchObject({
    instTitle: '${var1}请假',
    instVariable: [{ code: '_process', children: { length: 5 } }],
    eventParams: [{ key: 3, arrData: [{ id: '1900000000000000001', name: '归档' }] }, { arrData: [] }, { arrData: [] }],
  })
  // Of 1234 only the last three digits go into the node id: "n234".
  expect([flow.nodeId, flow.navData.defaultIndex]).toEqual(['n234', 0])
  flow.cleanData()
  expect([flow.nodeId, flow.globalData]).toEqual(['n000', {}])
})

test('a service without a flow begins with its settings, and a refused definition is no design', async () => {
  answers = {
    'paas-mgr/flowInfo/getFlowByServiceId': { code: 0 },
    'paas-mgr/message/3': { code: 0, data: { params: '[{"code":"a","attrVals":{"b":1}}]' } },
  }
  const flow = useWorkFlow()
  await flow.setInitData({ flowType: 'service', id: '5', messageId: '3', defaultDesignData: { globalNodeId: 7 } })
  expect([flow.navData.defaultIndex, flow.nodeId]).toEqual([1, 'n007'])
  expect(flow.globalData.inputVars).toMatchObject([{ code: 'a', disabled: true, attrVals: '{"b":1}' }])
  const flowVars = { inputVars: [{ code: 'own' }] }
  answers = { 'paas-mgr/flowInfo/getFlowByServiceId': { code: 0, data: { flowVars } } }
  // The second load brings only its own variables: globalData is replaced, so the "a" of the first
  // one is gone.
  await flow.setInitData({ flowType: 'service', id: '5' })
  expect(flow.globalData.inputVars).toEqual([{ code: 'own' }])
  // Nothing in `answers` fits this id, so the request is refused and the promise rejects before
  // the store is changed.
  await expect(flow.setInitData({ flowType: 'workflow', id: '9' })).rejects.toThrow('请求错误！')
})
