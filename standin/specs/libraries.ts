import {join} from 'node:path'
import {readExpoModules} from './expo'
import {featureFlags} from './flags'
import {readSpecs} from './modules'
import {readViews} from './views'

const root = join(import.meta.dirname, '../..')

const read = () => ({
  specs: readSpecs(root),
  views: readViews(root),
  expoModules: readExpoModules(root),
  flags: featureFlags(root),
})

let known: ReturnType<typeof read> | undefined
/** What the libraries say of their native halves: it takes seconds to read, and all phones have the same. */
export const readLibraries = () => (known ??= read())
