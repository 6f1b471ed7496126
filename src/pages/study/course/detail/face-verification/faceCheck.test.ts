/*
 * Tests which check is due at a second of the video, and then the mounted check component against
 * a study service that answers within the process. `beforeEach` builds a new memory, logs its
 * first member in and routes requests to it, so `study` can load real points and mount the
 * component with a mocked host. The tests play the video's part by calling `onTimeUpdate`, and the
 * camera's by emitting the dialog's events. They then read the host's calls, the dialog's status
 * and the shared points.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import FaceCommon from '@/components/study/face/FaceCommon.vue'
import PasswordVerifyModal from '@/components/study/face/PasswordVerifyModal.vue'
import type { FaceCalls } from '@/components/study/face/face.types'
import { FACE } from '@/components/study/face/faceStatus'
import type { FaceCheckGatherHour } from '@/contracts/players'
import actions from '@/pages/study/shared/actions'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { answer, editionGlobals, makeMemory, makeToken, stateOf } from '~/local/site/backend'
import { findDue } from './checkPoints'
import CourseFaceVerification from './CourseFaceVerification.vue'
import { getFaceCheckGatherHoursApi } from './faceVerification.api'
import { showRealNameVerifyModal } from './showRealNameVerifyModal'
import RealNameVerifyModal from './RealNameVerifyModal.vue'

/**
 * `vi.mock` is lifted above the imports, so what its factories use has to be hoisted too. This one
 * resolves at once, as if the member had closed the message.
 */
const told = vi.hoisted(() => vi.fn(async () => undefined))
vi.mock('@/common/feedback/feedback', async (original) => ({ ...(await original<object>()), alertBox: told }))
const goBack = vi.hoisted(() => vi.fn())
vi.mock('@/common/navigation/navigation', async (original) => ({ ...(await original<object>()), goBack }))
serveActions(actions)

// Each row gives the points, the second, the gather hour of the expected check and those of the
// points told. With a point at 300, second 297 gives nothing; at 298 the point is told, since 300
// - 2 <= 298, but its check opens only from 300 on.
test.for<[why: string, points: FaceCheckGatherHour[], second: number, check?: number, told?: number[]]>([
  ['nothing yet', [{ gatherHour: 300 }, { gatherHour: 600 }], 297],
  ['two seconds ahead', [{ gatherHour: 300 }, { gatherHour: 600 }], 298, undefined, [300]],
  ['the first of two that were passed by', [{ gatherHour: 100 }, { gatherHour: 300 }], 350, 100, [100]],
  ['the next one', [{ gatherHour: 100, status: true }, { gatherHour: 300 }], 350, 300, [300]],
  [
    'a missed one, wherever the video stands',
    [{ gatherHour: 100 }, { gatherHour: 300, compensateGatherHours: [300] }],
    0,
    300,
  ],
  ['at the very start', [{ gatherHour: 0 }], 0, 0],
])('due: %s', ([, points, second, check, ahead = []]) => {
  const due = findDue(points, second)
  expect([due.check?.gatherHour, due.told.map(({ gatherHour }) => gatherHour)]).toEqual([check, ahead])
})

let memory: ReturnType<typeof makeMemory>
beforeEach(() => {
  // New for each test, so rules, faces and audits of one test don't reach the next.
  memory = makeMemory(() => undefined)
  Object.assign(window, editionGlobals(memory.company, 'http://site.test'))
  Object.assign(root, { isConnectNetwork: true, global: { ...root.global, currentUser: memory.company.members[0] } })
  useLoginStore().isLogin = true
  useLoginStore().authorization = `Bearer__${makeToken(memory.company.members[0]).access_token}`
  // Requests end here instead of on a network. Header names are lowered, as a Node server would
  // hand them over.
  setTransport(async ({ url, method, headers, body }) => {
    const { status, content } = await answer(memory, {
      method,
      url: new URL(url, 'http://site.test'),
      headers: Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value])),
      bytes: Buffer.from(String(body ?? '')),
    })
    return { status, body: String(content) }
  })
})
// Forgets the calls, so that counts such as `toHaveBeenCalledOnce` hold for one test alone.
afterEach(() => vi.clearAllMocks())

/** A member whose photo is compared with the identity card, in the first video of the course. */
async function study() {
  // Pick service 0 compares with the identity card, so the gates are the password and then the
  // real name.
  const config = { faceNameAuthenticationCourse: 1, faceContrastCoursePickService: 0 }
  memory.rules.FACE_CONFIG = config
  const book = stateOf(memory, 'study', makeStudyBook)
  const course = book.courses.find(({ id }) => id === memory.company.courses.machine.id)!
  const place = { courseId: course.id, sectionId: course.courseChapters[0].courseChapterSections[0].id }
  // The component writes passes into these same objects; the tests read them here.
  const points = reactive(await getFaceCheckGatherHoursApi(place))
  const host = { join: vi.fn(), pause: vi.fn(), play: vi.fn(), commitProgress: vi.fn(), changeFaceVerifing: vi.fn() }
  // With teleport stubbed, the dialogs render inside the wrapper, where `find` reaches their
  // fields.
  const checks = mount(CourseFaceVerification, {
    props: { faces: { config, place, points }, host },
    global: { stubs: { teleport: true } },
  })
  const dialog = checks.findComponent(FaceCommon)
  /** Ciphers load with the first secret, and take their time on a busy machine. */
  const whenIs = (check: () => unknown, value: unknown) =>
    vi.waitFor(() => expect(check()).toEqual(value), { timeout: 5000, interval: 10 })
  return {
    book,
    place,
    points,
    host,
    checks,
    dialog,
    whenIs,
    calls: dialog.vm as unknown as FaceCalls,
    member: memory.company.members[0],
  }
}

test('camera, password, name, photo: then the point is passed, whichever the video has reached', async () => {
  const { points, host, checks, dialog, calls, whenIs, member } = await study()
  checks.vm.onTimeUpdate(60)
  await whenIs(() => calls.dShowBtnStatus, FACE.CAMERA_UNKNOWN)
  // It plays on for whatever reason.
  checks.vm.onTimeUpdate(125)
  // Once for opening the check and once for the later time update, which does nothing but pause
  // while a check is open.
  expect(host.pause).toHaveBeenCalledTimes(2)
  dialog.vm.$emit('cameraPass')
  const password = checks.findComponent(PasswordVerifyModal)
  await whenIs(() => password.props('visible'), true)
  await password.find('input').setValue(member.password)
  await password.find('form').trigger('submit')
  const name = checks.findComponent(RealNameVerifyModal)
  await whenIs(() => name.props('visible'), true)
  const [fullName, idCard] = name.findAll('input')
  await fullName.setValue(member.fullName)
  // Sixteen digits, and seventeen with a Y, leave the form open; seventeen with a small x are
  // taken.
  for (const [number, isTaken] of [
    ['1101011990030712', false],
    ['11010119900307123Y', false],
    ['11010119900307123x', true],
  ] as const) {
    await idCard.setValue(number)
    await name.find('form').trigger('submit')
    // For a refused number the form is visible from the start, so pending work has to run first,
    // or the wait below would succeed before the answer was in.
    await flushPromises()
    await whenIs(() => name.props('visible'), !isTaken)
  }
  dialog.vm.$emit('onImageTake', 'data:image/jpeg;base64,RkFDRQ==')
  await whenIs(() => calls.dShowBtnStatus, FACE.POINT_PASSED)
  dialog.vm.$emit('onPass')
  // Only the first point, whose check was open, is passed, although the video moved on to 125
  // meanwhile.
  expect(points.map(({ status }) => status)).toEqual([true, false])
  expect(host.commitProgress).toHaveBeenLastCalledWith(false, false, true)
  expect(host.changeFaceVerifing).toHaveBeenLastCalledWith(false)
  checks.unmount()
})

test('a photo that waits for its review holds the video; once approved it goes on without another', async () => {
  const { book, place, points, checks, calls, whenIs, member } = await study()
  // The service's own record of the point. The page holds a copy, so both are set to waiting here,
  // while the later approval changes this one alone.
  const [own] = book.faces.of(member.id, place.sectionId).points
  book.faces.audit(own)
  points[0].auditStatus = 1
  checks.vm.onTimeUpdate(60)
  await whenIs(() => calls.faceVisible, true)
  // Forgets the open check; otherwise the next time update would merely pause and never ask for
  // the audit again.
  checks.vm.closeFace()
  book.faces.settle(own, true)
  checks.vm.onTimeUpdate(60)
  // Once: the first opening found the audit still waiting and showed the dialog instead of this
  // message.
  await vi.waitFor(() => expect(told).toHaveBeenCalledOnce())
  expect([calls.faceVisible, points[0].status]).toEqual([false, true])
  checks.unmount()
})

test('a check that is no longer needed holds nothing back', async () => {
  const { checks, host } = await study()
  checks.vm.onTimeUpdate(60)
  // No waiting is needed, as the hold is set before the check's first request.
  expect(host.changeFaceVerifing).toHaveBeenLastCalledWith(true)
  checks.unmount()
  expect(host.changeFaceVerifing).toHaveBeenLastCalledWith(false)
})

test('the real name can be asked for over any page', async () => {
  // The form is mounted outside any wrapper, so its fields are looked up in the document.
  const fields = () => [...document.querySelectorAll<HTMLInputElement>('[role=dialog] input')]
  const asked = showRealNameVerifyModal()
  const identity = { fullName: memory.company.members[0].fullName, idCard: '11010119900307123X' }
  await vi.waitFor(() => expect(fields()).toHaveLength(2))
  // The values go in by position: name first, identity card second, like the fields. Setting a
  // value by script fires no event, so the input event is sent by hand.
  for (const [at, value] of Object.values(identity).entries()) {
    fields()[at].value = value
    fields()[at].dispatchEvent(new Event('input'))
  }
  fields()[0].form!.dispatchEvent(new Event('submit', { cancelable: true }))
  expect(await asked).toEqual(identity)
  // The form is removed before the caller's await goes on.
  expect(fields()).toEqual([])
})
