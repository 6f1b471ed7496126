/*
 * Answers the face requests of the simulated site from one shared set of member ids. Saving adds
 * the signed-in member, deleting removes them, and the sign-in makes a token for the last id in
 * the set.
 */
import { decipher, makeToken } from '~/local/site/sessions'
import { open, refuse, type GuestCall, type SiteAnswers, type SiteCall } from '~/local/site/types'

/** Whose faces are on file. The simulated phone always takes the same picture, so the last face added signs in. */
const facesOf = ({ state }: GuestCall | SiteCall) => state('faces', () => new Set<string>())

/** "<enciphered length>#<picture>" */
function checkPicture(imageStr: unknown): void {
  // Only the first "#" separates; the others belong to the picture and are joined back.
  const [length = '', ...picture] = String(imageStr).split('#')
  // For the picture "abc" the first part must decipher to "3".
  if (decipher(length) !== String(picture.join('#').length)) refuse(20151, '未检测到人脸')
}

export default {
  'POST oauth/api/v1/face-login': open((call) => {
    checkPicture(call.body.imageStr)
    if (decipher(call.body.company_name) !== call.company.name) refuse(90123, '企业不存在')
    // Spreading copies the set, so pop removes nothing from it. An empty set gives undefined,
    // which matches no member and ends in refusal 90137.
    const id = [...facesOf(call)].pop()
    return makeToken(call.company.members.find((member) => member.id === id) ?? refuse(90137, '人脸与本人不符'))
  }),
  'GET api/v1/human/face/sign-in': (call) => ({ faceExistence: facesOf(call).has(call.member.id) }),
  'POST api/v1/human/face/sign-in': (call) => {
    checkPicture(call.body.imageStr)
    facesOf(call).add(call.member.id)
  },
  'DELETE api/v1/human/face/sign-in': (call) => void facesOf(call).delete(call.member.id),
} satisfies SiteAnswers
