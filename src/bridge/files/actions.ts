/*
 * Maps action names to dynamic imports, so this table loads none of the modules by itself.
 */
import type { ServedActions } from '@/common/dispatch'

const cloud = () => import('./cloudFiles.api')
/**
 * The module exports a function under each name that points here, so a rename has to touch both
 * places.
 */
const stored = () => import('./classicFiles')

export default {
  getCloudFilePreview: cloud,
  getCloudFilePreviewWithNoAuth: cloud,
  getCloudFileDownload: cloud,
  getCourseCloudFileDownload: cloud,
  getSizeAndM3u8Token: cloud,
  getShort: () => import('./shortLinks.api'),

  getFileInfo: stored,
  getFileArr: stored,
  findFileByIds: stored,
  getM3U8FileInfo: stored,
  createM3u8TokenForMedia: stored,
  getDocEncryPtionUrl: stored,
  getDownEncodeAuthAction: stored,
  getFilePreviewList: () => import('./lowCodeFiles.api'),
} satisfies ServedActions
