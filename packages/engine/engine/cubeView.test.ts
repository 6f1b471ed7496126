import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { BlockConfig } from '@/contracts/engine'
import { blockFiles } from './blockFiles'
import { backgroundOf, placedBlocks, roomOf } from './cubeLayout'
import CubeView from './CubeView.vue'
import { useBlockAnswer } from './useBlockAnswer'

const entry = (cells: string, config: Partial<BlockConfig> = {}) => ({
  [cells]: { name: 'Good', extraParam: {}, ...config },
})

test('blocks stand by their first row, compared as numbers; the same row keeps the stored order', () => {
  const layout = { renderList: [entry('10x12-0x3'), entry('2x4-0x3'), entry('0x1-2x3'), entry('0x1-0x1')] }
  expect(placedBlocks(layout).map(({ cells }) => cells)).toEqual(['0x1-2x3', '0x1-0x1', '2x4-0x3', '10x12-0x3'])
  expect([60, 240, undefined].map((height) => roomOf({ name: '', extraParam: {}, h: height }))).toEqual([100, 240, 100])
})

test.each([
  [undefined, { background: '#fff' }],
  [{ showBackground: false, backgroundType: 1, color: '#eee' }, { background: '#fff' }],
  [
    { showBackground: true, backgroundType: 1, color: '#eee', opacity: 50 },
    { background: '#eee', opacity: 0.5 },
  ],
  [
    { showBackground: true, backgroundType: 1, color: '#eee' },
    { background: '#eee', opacity: 1 },
  ],
  [
    { showBackground: true, backgroundType: 3, backgroundImage: 'https://a.example/100%".png' },
    { background: 'url("https://a.example/100%%22.png") center / cover', opacity: 1 },
  ],
])('the background %o', (attr, style) => expect(backgroundOf(attr)).toEqual(style))

test('a folder is a block by its name; of two with one name the first stays, and both files are told', () => {
  const said = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const files = [
    '/packages/a/blocks/One/One.vue',
    '/packages/a/blocks/One/Part.vue',
    '/packages/b/blocks/Two/Two.vue',
    '/packages/b/blocks/One/One.vue',
  ]
  expect([...blockFiles(files)]).toEqual([
    ['One', files[0]],
    ['Two', files[2]],
  ])
  expect(said).toHaveBeenCalledWith(expect.stringMatching(/One: \/packages\/a\S+ and \/packages\/b/))
})

test('an entry that lost its block takes no page down', () => {
  const layout = JSON.parse(
    '{ "renderList": [null, {}, { "0x1-0x3": null }, { "2x3-0x3": { "name": "Good", "extraParam": null } }] }',
  )
  expect(placedBlocks(layout).map(({ cells }) => cells)).toEqual(['2x3-0x3'])
  expect(placedBlocks(null)).toEqual([])
})

afterEach(() => void vi.restoreAllMocks())

async function draw(names: string[]) {
  root.initLoading = true
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: { render: () => null } }],
  })
  await router.push('/')
  const Good = defineComponent({ props: ['params'], setup: (props) => () => h('p', props.params.text) })
  const Bad = defineComponent({
    setup: () => () => {
      throw new Error('broken')
    },
  })
  const ForMembers = defineComponent({
    setup: () => {
      const { face } = useBlockAnswer(() => Promise.reject({ status: 401 }))
      return () => h('p', String(face.value))
    },
  })
  const renderList = names.map((name, row) =>
    entry(`${row}x${row}-0x3`, { name, extraParam: { text: `${name} ${row}`, name: 'Tasks' } }),
  )
  const page = mount(CubeView, {
    props: { cubeLayout: { renderList }, cubePath: { Good, Bad, ForMembers } },
    global: { plugins: [router] },
  })
  await new Promise((done) => setTimeout(done, 120))
  await flushPromises()
  return page
}

test('a block that throws offers to try again, an unknown one is reported and skipped, the others stand', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const page = await draw(['Good', 'Bad', 'NoSuchBlock', 'Good'])
  expect(page.findAll('p').map((block) => block.text())).toEqual(expect.arrayContaining(['Good 0', 'Good 3']))
  expect(page.findAll('.failed')).toHaveLength(1)
  expect(page.findAll('.cube-item')).toHaveLength(3)
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('NoSuchBlock'))
})

test('a guest reads that a block is for members, and can sign in; a member is offered another try', async () => {
  useLoginStore().isLogin = false
  const page = await draw(['ForMembers', 'Good'])
  expect(page.get('.cube-item').text()).toMatch(/Tasks.*mrl\.engine\.forMembers/)
  expect(page.findAll('p').map((block) => block.text())).toEqual(['Good 1'])
  useLoginStore().isLogin = true
  expect((await draw(['ForMembers'])).get('p').text()).toBe('loadError')
})
