import type {Facet, FacetLink, FacetMention, FacetTag} from '../lexicon/richtext'
import {detectFacets} from './detect'
import {graphemeLength} from './graphemes'
import {INVISIBLE} from './punctuation'
import {utf8Length, utf8ToIndexes} from './utf8'

export interface Segment {
  text: string
  facet?: Facet
  link?: FacetLink
  mention?: FacetMention
  tag?: FacetTag
}

/** Who can say which DID a handle stands for: an agent. */
export interface HandleResolver {
  resolveHandle(input: {handle: string}): Promise<{data: {did: string}}>
}

const BLANK = `[\\s${INVISIBLE}]*`
const LINE_BREAKS = new RegExp(`\\n${BLANK}\\n`, 'g')

/** A text with the links, mentions and tags in it. Positions are UTF-8 bytes, as in records. */
export class RichText {
  text: string
  facets?: Facet[]

  constructor(
    {text, facets}: {text: string; facets?: Facet[]},
    {cleanNewlines = false}: {cleanNewlines?: boolean} = {},
  ) {
    this.text = text
    this.facets = facets?.length ? inOrder(facets) : undefined
    if (cleanNewlines) this.cleanNewlines()
  }

  get length() {
    return utf8Length(this.text)
  }

  get graphemeLength() {
    return graphemeLength(this.text)
  }

  clone() {
    return new RichText({text: this.text, facets: this.facets})
  }

  /** A facet grows with what is written inside it, and moves with what is written before it. */
  insert(at: number, text: string) {
    const [index] = utf8ToIndexes(this.text, [at])
    if (index < 0) throw new Error('A text can be inserted between characters only')
    this.text = this.text.slice(0, index) + text + this.text.slice(index)
    const size = utf8Length(text)
    this.moveFacets(
      start => (start >= at ? start + size : start),
      end => (end > at ? end + size : end),
    )
    return this
  }

  /** A facet of which nothing is left goes too. */
  delete(start: number, end: number) {
    const [from, to] = utf8ToIndexes(this.text, [start, end])
    if (from < 0 || to < 0) throw new Error('Only whole characters can be deleted')
    if (end <= start) return this
    this.text = this.text.slice(0, from) + this.text.slice(to)
    const move = (at: number) => (at >= end ? at - (end - start) : Math.min(at, start))
    this.moveFacets(move, move)
    return this
  }

  /** The text in pieces, each with what it is. Facets that overlap or fall outside are passed over. */
  segments(): Segment[] {
    const facets: Facet[] = []
    const positions: number[] = []
    for (const facet of this.facets ?? []) {
      const {byteStart, byteEnd} = facet.index
      if (byteStart < (positions.at(-1) ?? 0) || byteEnd <= byteStart) continue
      facets.push(facet)
      positions.push(byteStart, byteEnd)
    }
    const indexes = utf8ToIndexes(this.text, positions)
    const segments: Segment[] = []
    let done = 0
    for (const [i, facet] of facets.entries()) {
      const [start, end] = indexes.slice(i * 2, i * 2 + 2)
      const text = start < 0 || end < 0 ? '' : this.text.slice(start, end)
      if (!text.trim()) continue
      if (start > done) segments.push({text: this.text.slice(done, start)})
      segments.push(toSegment(text, facet))
      done = end
    }
    if (done < this.text.length || segments.length === 0) {
      segments.push({text: this.text.slice(done)})
    }
    return segments
  }

  /** Finds links, mentions and tags, and asks who is mentioned. Nobody: the mention's DID is empty. */
  async detectFacets(resolver: HandleResolver) {
    const facets = detectFacets(this.text)
    const handles = new Map<string, Promise<string>>()
    const resolve = (handle: string) => {
      const known = handles.get(handle)
      if (known) return known
      const asked = resolver.resolveHandle({handle}).then(
        reply => reply.data.did,
        () => '',
      )
      handles.set(handle, asked)
      return asked
    }
    await Promise.all(
      facets
        .flatMap(facet => facet.features.filter(isMention))
        .map(async mention => {
          mention.did = await resolve(mention.did)
        }),
    )
    this.facets = facets.length ? facets : undefined
  }

  /** The same without asking anybody: a mention's DID holds the handle as written. */
  detectFacetsWithoutResolution() {
    const facets = detectFacets(this.text)
    this.facets = facets.length ? facets : undefined
  }

  private moveFacets(moveStart: (at: number) => number, moveEnd: (at: number) => number) {
    const facets = this.facets?.map(facet => ({
      ...facet,
      index: {
        ...facet.index,
        byteStart: moveStart(facet.index.byteStart),
        byteEnd: moveEnd(facet.index.byteEnd),
      },
    }))
    this.facets = facets?.filter(({index}) => index.byteEnd > index.byteStart)
  }

  /** Three or more line breaks with nothing to see between them become two. */
  private cleanNewlines() {
    for (const match of [...this.text.matchAll(LINE_BREAKS)].reverse()) {
      if (match[0].split('\n').length <= 3) continue
      const start = utf8Length(this.text, 0, match.index)
      this.delete(start, start + utf8Length(match[0]))
      this.insert(start, '\n\n')
    }
  }
}

function isMention(feature: Facet['features'][number]): feature is FacetMention {
  return feature.$type === 'app.zudi.richtext.facet#mention'
}

function toSegment(text: string, facet: Facet): Segment {
  const segment: Segment = {text, facet}
  for (const feature of facet.features) {
    if (feature.$type === 'app.zudi.richtext.facet#link') segment.link ??= feature
    if (feature.$type === 'app.zudi.richtext.facet#mention') segment.mention ??= feature
    if (feature.$type === 'app.zudi.richtext.facet#tag') segment.tag ??= feature
  }
  return segment
}

/** A copy, so that a change here leaves the record alone. */
function inOrder(facets: readonly Facet[]) {
  return facets
    .map(facet => ({...facet, index: {...facet.index}}))
    .sort((a, b) => a.index.byteStart - b.index.byteStart)
}
