import {MOST_SCALE} from '@/components/kit/tokens'
import {type Props, Text} from '@/components/Text/Text'

/** Words of the editor's tools: they stand close together, so they grow only a little with the reader's letters. */
export const ToolText = (props: Props) => <Text maxFontSizeMultiplier={MOST_SCALE} {...props} />
