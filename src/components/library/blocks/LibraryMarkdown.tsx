import {View} from 'react-native'
import {parseBlocks} from '@/lib/library/blocks/parse'
import {SPACE} from '@/lib/library/look'
import {LibraryBlock} from './LibraryBlock'
import {useMarkdownRenderContext} from './render-context'

type Props = {text: string} & Parameters<typeof useMarkdownRenderContext>[0]

/** A short text in one view. A book is a list of its blocks. */
export function LibraryMarkdown({text, ...options}: Props) {
  const ctx = useMarkdownRenderContext(options)
  return (
    <View style={{gap: SPACE.xl}}>
      {parseBlocks(text).map((block, index) => (
        <LibraryBlock key={index} block={block} index={index} ctx={ctx} />
      ))}
    </View>
  )
}
