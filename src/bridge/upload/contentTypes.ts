/** The store goes by these; browsers name some of them differently, or not at all. */
const TYPES: Record<string, string> = {
  zip: 'application/x-zip-compressed', rar: 'application/x-rar', epub: 'application/epub+zip', pdf: 'application/pdf', txt: 'text/plain', text: 'text/plain',
  xls: 'application/vnd.ms-excel', xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  doc: 'application/msword', docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  ppt: 'application/vnd.ms-powerpoint', pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  jpg: 'image/jpeg', jpeg: 'image/jpeg', png: 'image/png', bmp: 'application/x-bmp', gif: 'image/gif',
  mp3: 'audio/mpeg', mp4: 'video/mp4', mpg: 'video/mpeg', mpeg: 'video/mpeg', mpe: 'video/mpeg', avi: 'video/avi', rm: 'application/vnd.rn-realmedia', rmvb: 'application/vnd.rn-realmedia',
  '3gp': 'video/3gpp', wmv: 'video/x-ms-wmv', mov: 'video/quicktime', mkv: 'video/x-matroska', m4v: 'video/x-m4v', flv: 'video/x-flv',
}

/**
 * The ending decides before the browser's own type: "Photo.JPG" is cut to "jpg" and becomes
 * image/jpeg, whatever type says. An ending the table lacks falls back to type, and since browsers
 * leave that as an empty string when they don't know it, || rather than ?? leads on to
 * application/octet-stream. A name without a dot is looked up whole.
 */
export const contentTypeOf = ({ name, type }: File): string => TYPES[name.slice(name.lastIndexOf('.') + 1).toLowerCase()] ?? (type || 'application/octet-stream')
