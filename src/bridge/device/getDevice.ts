/** Empty texts where no container tells. */
export const getDevice = async (): Promise<{ version: string; model: string }> => ({
  version: '',
  model: '',
  ...window.mrlContainer?.device,
})
