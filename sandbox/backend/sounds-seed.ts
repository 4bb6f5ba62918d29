/** The sounds that somebody has taken out of a film already, by the film's scene. */
export interface SeededSound {
  scene: string
  title: string
  /** By posts and stories that nobody here sees. */
  uses: number
  isMaking?: boolean
  hasNoFile?: boolean
  hasNoLength?: boolean
  hasNoAddress?: boolean
}

export const SOUNDS: SeededSound[] = [
  {scene: 'lute', title: 'نهاوند، مع قطة', uses: 12_400},
  {scene: 'dunes dawn', title: 'Sunrise, with camel', uses: 8120},
  {scene: 'bowl sand', title: 'The wheel, turning', uses: 5300, hasNoAddress: true},
  {scene: 'sardines', title: 'Time to turn the fish', uses: 2110},
  {scene: 'harbour dusk', title: 'The late ferry', uses: 940},
  {scene: 'msemen', title: '', uses: 410},
  {scene: 'harbour noon', title: 'She floats', uses: 207, hasNoLength: true},
  {scene: 'lamp', title: 'Copper, hole 412', uses: 96},
  {scene: 'bread', title: 'It rises', uses: 31},
  {scene: 'sea noon', title: 'Small waves', uses: 12},
  {scene: 'kitchen', title: 'Point par point', uses: 3, hasNoFile: true},
  {scene: 'cat', title: 'ست خطوات', uses: 0, isMaking: true},
]

/** This film sounds like that one. */
export const BORROWED = {by: 'lamp', from: 'lute'}

/** Also posts with pictures have sounds: those of these people use the lute. */
export const ADMIRERS = ['amina', 'rachid', 'grace', 'lea', 'yara', 'tom', 'ben']
