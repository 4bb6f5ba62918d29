/** The evening colours of the game rooms, as far as the splash needs them. */
export const S = {
  ground: '#1B1512',
  gold: '#E8B65A',
  text: '#F6EBDD',
  sandDeep: '#5A3A22',
  ink: '#20160F',
  chipQuiet: 'rgba(255, 244, 228, 0.10)',
  glassLine: 'rgba(255, 244, 228, 0.22)',
}

export const SFONT = {hero: 44, display: 34, title: 20, lead: 16}
export const SRADIUS = {panel: 24}

/** The corner radius that makes a capsule of something so high. */
export const scap = (height: number) => height / 2
