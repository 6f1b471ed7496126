/*
 * Answers the two Base64 upload addresses of the local site. Both store whatever the call carries
 * through takeAny and reply with a list of one file, or an empty one if nothing was stored; the
 * cloud address also enciphers the paths.
 */
import { encipher } from '~/local/site/sessions'
import { storeOf, takePicture, takeUpload } from '~/local/site/store'
import type { SiteAnswers, SiteCall } from '~/local/site/types'

/** Pages send Base64 text with its type and name, phones a form with the file. */
function takeAny(call: SiteCall) {
  const { body: text, contentType, fileName, image, file } = call.body ?? {}
  // A form file with bytes wins over any text sent along.
  if (file?.bytes) return takeUpload(call)
  return text ? storeOf(call).add(fileName, Buffer.from(text, 'base64'), contentType) : takePicture(call, image ?? file)
}

export default {
  'POST api/v1/human/file/upload-base64': (call) => [takeAny(call)].flatMap((file) => file ?? []),
  'POST api/v1/system/file-cloud/upload-base64': (call) =>
    [takeAny(call)].flatMap((file) =>
      file
        ? { ...file, path: encipher(file.path), thumbnailPath: file.thumbnailPath && encipher(file.thumbnailPath) }
        : [],
    ),
} satisfies SiteAnswers
