/** The smaller build of the library comes without types of its own. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
