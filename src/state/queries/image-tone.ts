import {queryOptions, useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {having, map, or, text} from '@/atproto/lexicon/read'
import {clamp} from '@/base/between'
import {DAY} from '@/base/time'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'

/** "#" and six hexadecimal digits; null where nobody knows. */
type Tone = string | null

/** The most pictures that one request may ask for. */
const MOST = 40

async function askForTones(urls: readonly string[]): Promise<Record<string, Tone>> {
  const answer = await getMirvakApiClient().post('/api/v1/tones', {urls})
  return unwrap(answer, having({tones: or(map(or(text, null)), {})})).tones
}

const toneOptions = (url = '') =>
  queryOptions<Tone>({
    queryKey: ['image-tone', url],
    queryFn: async () => (await askForTones([url]))[url] ?? null,
    enabled: url !== '',
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: DAY,
    retry: false,
  })

/** The colour that a picture is of; null until it is known. */
export const useImageTone = (url?: string): Tone => useQuery(toneOptions(url)).data ?? null

/** Asks for the tones of many pictures at once. */
export function usePrefetchTones(urls: readonly string[]) {
  const queryClient = useQueryClient()
  const list = urls.join('|')
  useEffect(() => {
    const unknown = list
      .split('|')
      .filter(url => url && queryClient.getQueryData(toneOptions(url).queryKey) === undefined)
    if (!unknown.length) return
    askForTones(unknown.slice(0, MOST)).then(
      tones => {
        for (const [url, tone] of Object.entries(tones)) {
          queryClient.setQueryData(toneOptions(url).queryKey, tone)
        }
      },
      // Each picture can still ask for itself.
      () => {},
    )
  }, [queryClient, list])
}

/** Colours for a band over a picture or beside it, and for what stands on it. */
interface BandTones {
  clear: string
  fade: string
  band: string
  tint: string
}

/** For pages in the colours of their picture; the app has none by now. So are the hooks above. */
export function bandTones(tone: Tone): BandTones {
  const {hue, saturation} = tone ? hueOf(tone) : {hue: 0, saturation: 0}
  const held = tone ? clamp(saturation, 0.12, 0.55) : 0
  const colour = (part: number, lightness: number, alpha: number) =>
    `hsla(${Math.round(hue)}, ${Math.round(part * 100)}%, ${lightness}%, ${alpha})`
  return {
    clear: colour(held, 26, 0),
    fade: colour(held, 26, 0.86),
    band: colour(held, 19, 1),
    tint: colour(Math.min(held + 0.12, 0.7), 78, 1),
  }
}

function hueOf(tone: string) {
  const [r = 0, g = 0, b = 0] = [1, 3, 5].map(
    at => Number.parseInt(tone.slice(at, at + 2), 16) / 255,
  )
  const most = Math.max(r, g, b)
  const least = Math.min(r, g, b)
  const range = most - least
  if (!range) return {hue: 0, saturation: 0}
  const sum = most + least
  const turn =
    most === r
      ? (g - b) / range + (g < b ? 6 : 0)
      : most === g
        ? (b - r) / range + 2
        : (r - g) / range + 4
  return {hue: 60 * turn, saturation: range / (sum > 1 ? 2 - sum : sum)}
}
