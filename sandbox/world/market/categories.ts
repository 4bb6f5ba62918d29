/** What the shops sell, with names in English, French and Arabic. */
export const CATEGORIES = [
  {slug: 'clay', icon: '🏺', names: ['Ceramics', 'Céramique', 'خزف']},
  {slug: 'light', icon: '🪔', names: ['Copper and light', 'Cuivre et lumière', 'نحاس وضوء']},
  {slug: 'textiles', icon: '🧶', names: ['Rugs and cloth', 'Tapis et tissus', 'زرابي وأقمشة']},
  {slug: 'baskets', icon: '🧺', names: ['Baskets', 'Vannerie', 'سلال']},
  {slug: 'pantry', icon: '🫒', names: ['Pantry and oils', 'Épicerie et huiles', 'زيوت ومونة']},
  {slug: 'paper', icon: '📚', names: ['Books and paper', 'Livres et papier', 'كتب وورق']},
  {slug: 'art', icon: '🖼️', names: ['Art and prints', 'Art et tirages', 'لوحات وصور']},
  {slug: 'care', icon: '🧼', names: ['Bath and care', 'Bain et soin', 'حمّام وعناية']},
  {slug: 'home', icon: '🪑', names: ['Home', 'Maison', 'بيت']},
] as const

export type Category = (typeof CATEGORIES)[number]['slug']
