import type { UploadedFile } from '@/contracts/media'

declare module '@/common/dispatch' {
  interface Actions {
    /** Makes an uploaded file the resource of the knowledge that the member is about to add. */
    SET_NEW_KNOWLEDGE_RESOURCE: (file: UploadedFile) => Promise<void>
  }
}
