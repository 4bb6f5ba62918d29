import {createRequire} from 'node:module'

/** Reads and writes films. Test runners would resolve its form for browsers, which finds no files. */
export const Mediabunny: typeof import('mediabunny') = createRequire(import.meta.url)('mediabunny')
