/*
 * Makes one type test each for two starter pack views and the record.
 */
import {typeTest} from '@/atproto/lexicon/types'

export const isBasicView = typeTest('app.zudi.graph.defs#starterPackViewBasic')
export const isView = typeTest('app.zudi.graph.defs#starterPackView')
export const isRecord = typeTest('app.zudi.graph.starterpack')
