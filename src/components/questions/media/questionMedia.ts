/** The sound or video of a question. */
export interface QuestionMedium {
  /** Id of the file; empty where there is none. */
  mediaId: string
  mediaType: 'mp3' | 'mp4' | ''
}

/** Editors leave an element in the question's text that names the file and its kind. */
const PLACE = /<(\w+)\b[^>]*\bdata-media-id\s*=[^>]*>(?:[^<]*<\/\1>)?/i
const read = (element: string, name: string) =>
  new RegExp(`\\bdata-media-${name}\\s*=\\s*(["']?)([^"'\\s>]+)\\1`, 'i').exec(element)?.[2] ?? ''

export function setMediaData(html?: string | null): QuestionMedium {
  const [place = ''] = PLACE.exec(html ?? '') ?? []
  const [mediaId, mediaType] = [read(place, 'id'), read(place, 'type')]
  return mediaId && (mediaType === 'mp3' || mediaType === 'mp4')
    ? { mediaId, mediaType }
    : { mediaId: '', mediaType: '' }
}

/** The text without that element: the player stands below the text. */
export const deleteQueImg = (html: string | null | undefined, mediaId: string): string =>
  mediaId ? (html ?? '').replace(PLACE, '') : (html ?? '')
