/*
 * Tells Lingui where to look for texts and into which catalogues to sort them, by area of the
 * source and by language.
 */
import {defineConfig} from '@lingui/cli'
import {formatter} from '@lingui/format-po'

/** One catalogue an area and language, so that several people can write at once. */
const exclude = ['**/*.test.ts', '**/*.test.tsx', '**/testing.tsx']

/**
 * With {name}, each folder of screens gets its own: texts in src/screens/wallet would go to
 * screens/wallet/fr and screens/wallet/ar.
 */
export default defineConfig({
  sourceLocale: 'en',
  locales: ['fr', 'ar'],
  format: formatter({lineNumbers: false, origins: false, printPlaceholdersInComments: false}),
  catalogs: [
    {path: 'src/locale/catalogs/components/{locale}', exclude, include: ['src/components']},
    {
      path: 'src/locale/catalogs/core/{locale}',
      exclude,
      include: ['src/atproto', 'src/lib', 'src/platform', 'src/state', 'src/locale'],
    },
    {path: 'src/locale/catalogs/shell/{locale}', exclude, include: ['src/shell']},
    {path: 'src/locale/catalogs/screens/{name}/{locale}', exclude, include: ['src/screens/{name}']},
  ],
})
