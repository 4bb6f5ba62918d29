import {readHardware} from '@/platform/hardware'
import type {ModelTier} from '../engine-record'

/** What this phone can run, and why. */
export interface DeviceTier {
  /** Nothing when it can't run any model. */
  tier: ModelTier | null
  ramGb: number | null
  year: number | null
  model: string | null
  reason: 'ram' | 'memory unknown' | 'too little memory' | '32-bit phone'
}

const GIB = 1_073_741_824

/** A phone's system keeps some of its memory to itself. */
const LEAST: [ModelTier, number][] = [
  ['pro', 7.4 * GIB],
  ['standard', 5.4 * GIB],
  ['lite', 3.4 * GIB],
]

export function deviceTier(): DeviceTier {
  const {memory, model, year, is64Bit} = readHardware()
  if (!memory) return {tier: null, ramGb: null, year, model, reason: 'memory unknown'}
  const ramGb = Math.round((memory / GIB) * 10) / 10
  if (!is64Bit) return {tier: null, ramGb, year, model, reason: '32-bit phone'}
  const tier = LEAST.find(([, least]) => memory >= least)?.[0] ?? null
  return {tier, ramGb, year, model, reason: tier ? 'ram' : 'too little memory'}
}

const LIGHTER: Partial<Record<ModelTier, ModelTier>> = {pro: 'standard', standard: 'lite'}

export const lighterTier = (tier: ModelTier | null): ModelTier | null =>
  (tier && LIGHTER[tier]) ?? null
