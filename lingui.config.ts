import {defineConfig} from '@lingui/cli'
import {formatter} from '@lingui/format-po'

/** One catalogue an area and language, so that several people can write at once. */
export default defineConfig({
  sourceLocale: 'en',
  locales: ['fr', 'ar'],
  format: formatter({lineNumbers: false, origins: false, printPlaceholdersInComments: false}),
  catalogs: [
    {path: 'src/locale/catalogs/components/{locale}', include: ['src/components']},
    {
      path: 'src/locale/catalogs/core/{locale}',
      include: ['src/atproto', 'src/lib', 'src/platform', 'src/state', 'src/locale'],
    },
    {path: 'src/locale/catalogs/shell/{locale}', include: ['src/view']},
    {path: 'src/locale/catalogs/screens/{name}/{locale}', include: ['src/screens/{name}']},
  ],
})
