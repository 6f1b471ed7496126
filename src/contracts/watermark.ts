type Switch = boolean | 'true' | 'false'

/** One watermark: a picture or a text, repeated over the content. Transparencies in percent. */
export interface WatermarkArea {
  open?: Switch
  /** "1" picture, "2" text. */
  type?: '1' | '2' | 1 | 2
  /** Stored path of the picture. */
  file?: string
  text?: string
  opacityText?: number | string
  opacityImg?: number | string
}

/** The company's watermarks and measures against copying, kept in local storage under "COURSE_WATERMAKING" as JSON text. */
export interface WatermarkConfig {
  /** Where they apply: "course", "knowledge", "knowledgeShare", "exam". */
  influence?: string[]
  /** Documents, e-books and pictures. */
  fileBookImag?: WatermarkArea
  knowledgeShare?: WatermarkArea
  examPaper?: WatermarkArea & { captureSwitch?: number | string }
  video?: {
    open?: Switch
    barrage?: { select?: Switch; text?: string }
    horseRaceLamp?: { select?: Switch; text?: string }
    imageWatermark?: { select?: Switch; opacity?: number | string; file?: string }
  }
}
