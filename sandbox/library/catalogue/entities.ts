import type {EntityDetail} from '@/lib/library/api/types'

type EntityDraft = EntityDetail & {
  /** The words that name it in a text. */
  words: string[]
}

export const ENTITIES: Record<string, EntityDraft> = {
  'red-sea': {
    name: 'Red Sea',
    words: ['Red Sea'],
    wikipedia_summary:
      'The Red Sea is a long, narrow arm of the Indian Ocean between Africa and Arabia. It is among the warmest and saltiest of all seas, since hardly a river flows into it, and its reefs reach further north than almost any others.',
  },
  sea: {
    name: 'Sea',
    words: ['Sea'],
    wikipedia_summary:
      'A sea is a large body of salt water, joined with an ocean or, more rarely, shut in by land. Seas even out the weather of the coasts around them: they warm up slowly, and cool down slowly, too.',
  },
  safi: {
    name: 'Safi',
    words: ['Safi', 'آسفي'],
    wikipedia_summary:
      'Safi is a port on Morocco’s Atlantic coast. It is known for sardines and for its potters, who have their own hill above the old town, with kilns that burn wood to this day.',
  },
  rabat: {
    name: 'Rabat',
    words: ['Rabat'],
    wikipedia_summary:
      'Rabat is the capital of Morocco. It lies where the Bou Regreg flows into the Atlantic, across the river from Salé.',
  },
  tangier: {
    name: 'Tangier',
    words: ['Tangier', 'طنجة'],
    wikipedia_summary:
      'Tangier is a port in the north of Morocco, at the western entrance to the Strait of Gibraltar. On a clear day one sees Spain from its streets.',
  },
  naples: {
    name: 'Naples',
    words: ['Naples'],
    wikipedia_summary:
      'Naples is a port in the south of Italy, on a wide bay below Mount Vesuvius. Greeks founded it as a “new city” well over two thousand years ago.',
  },
  vega: {
    name: 'Vega',
    words: ['Vega', 'النسر الواقع'],
    wikipedia_summary:
      'Vega is the brightest star of the constellation Lyra and the fifth-brightest of the night sky. It is about 25 light-years away. Its name comes from the Arabic for “the falling eagle”.',
  },
  // Nobody has written about it yet.
  deneb: {name: 'Deneb', words: ['Deneb', 'الذنب'], wikipedia_summary: null},
}
