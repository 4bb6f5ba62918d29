import {useEffect, useState} from 'react'
import {type DocumentBlock, parseBlocks} from '@/lib/library/blocks/parse'

const NO_BLOCKS: DocumentBlock[] = []
const NOTHING = {source: '', blocks: NO_BLOCKS}

/** The blocks of a text that may be as long as a book: what stands above it is drawn first. */
export function useParsedBlocks(source: string, whole = false) {
  const [parsed, setParsed] = useState(NOTHING)
  useEffect(() => {
    if (!source) return
    const frame = requestAnimationFrame(() =>
      setParsed({source, blocks: parseBlocks(source, whole)}),
    )
    return () => cancelAnimationFrame(frame)
  }, [source, whole])
  const isParsed = parsed.source === source
  return {blocks: isParsed ? parsed.blocks : NO_BLOCKS, isParsing: !isParsed && !!source}
}
