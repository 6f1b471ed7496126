/** What the company offers in its players. */
export const rules = {
  PLAYER_PARAMETER_CONFIG: {
    speed: { 0.75: 1, '1.0': 1, 1.25: 1, 1.5: 1, '2.0': 1, select: '1.0' },
    definition: { sd: 1, hd: 1, od: 1, select: 'hd' },
  },
}
