/*
 * Finds the viewer for a kind of file and loads its component on demand.
 */
import type { Component } from 'vue'
import type { Actions } from '@/common/dispatch'
import type { FileViewerKind } from '@/contracts/files'

/**
 * As a `Record` over the kinds, the table doesn't compile while a kind lacks its viewer.
 */
const VIEWERS: Record<FileViewerKind, () => Promise<{ default: Component }>> = {
  1: () => import('./ClassResourcePdf.vue'),
  2: () => import('./ClassResourcePhoto.vue'),
  5: () => import('./ClassResourceAudio.vue'),
  6: () => import('./ClassResourceVideo.vue'),
  7: () => import('./ClassResourceEpub.vue'),
}

export const getFileViewer: Actions['getFileViewer'] = async (kind) => (await VIEWERS[kind]()).default
