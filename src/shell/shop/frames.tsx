import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {hubListIndex} from '@/components/hub/list-index'
import {PageHeadSpace} from '@/components/hub/PageHead'
import {IslandWholeList} from '@/components/island/WholeList'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {PageContext} from './SellerPages'

interface Props {
  ctx: PageContext
  depth: number
}

interface ListProps extends Props {
  title: string
  onEndReached?: () => void
  children: ReactNode
}

/** A page of the seller that is one list. */
export const ListPage = ({ctx, ...rest}: ListProps) => (
  <HubPageFrame footSpace={ctx.footSpace} {...rest} />
)

/** For a hub whose first page only says something. */
export function FirstPage({ctx, depth}: Props) {
  const {t} = useLingui()
  const {muted} = useSheetTones()
  const {textStart} = useReading()
  return (
    <IslandWholeList index={hubListIndex(depth)}>
      <PageHeadSpace />
      <Text style={[a.px_lg, a.text_md, textStart, {color: muted}]}>
        {t`Your shop, close at hand.`}
      </Text>
      <View style={{height: ctx.footSpace}} />
    </IslandWholeList>
  )
}
