/** Of satisfaction, the best first. */
export const GRADES = ['mrl.204211', 'mrl.204212', 'mrl.204213', 'mrl.204214', 'mrl.204215', 'mrl.204216']
