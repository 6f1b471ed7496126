/** How many samples a list shows in the designer. */
export const sampleCount = (onComputer?: number, inApp?: number): number =>
  Math.min(Number(onComputer) || Number(inApp) || 10, 20)
