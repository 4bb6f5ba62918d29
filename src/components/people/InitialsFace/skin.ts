import {MELHFA} from '@/lib/voz/look/look'

/** The same cloth for the same name, on every phone. */
export function skinOf(name: string): number {
  let hash = 0
  for (let at = 0; at < name.length; at++) hash = (Math.imul(hash, 31) + name.charCodeAt(at)) | 0
  return Math.abs(hash) % MELHFA.length
}
