import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Shapes_Stroke2_Corner0_Rounded as Shapes} from '@/components/icons/Shapes'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useRow} from '@/components/kit/row'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {RowMenu} from '@/components/shop/seller-list/RowMenu'
import {Row} from '@/components/studio-kit/Row'
import {atoms as a} from '@/components/theme'
import type {Collection} from '@/lib/trade/api/types'

interface Props {
  collection: Collection
  onOpen: () => void
  onRename: () => void
  onDelete: () => void
}

export function CollectionRow({collection, onOpen, onRename, onDelete}: Props) {
  const {t} = useLingui()
  const row = useRow()
  const {id, name, coverImage, productCount: count = 0} = collection
  return (
    <View style={[row, a.align_center, a.px_lg]}>
      <View style={a.flex_1}>
        <Row
          testID={`collection-${id}`}
          leading={<ProductThumb uri={coverImage} size={56} icon={Shapes} />}
          title={name}
          subtitle={t`${plural(count, {one: '# product', other: '# products'})}`}
          accessibilityHint={t`Shows what is in it`}
          onPress={onOpen}
        />
      </View>
      <RowMenu
        label={t`More about ${name}`}
        items={[
          {label: t`Rename`, icon: Pencil, onPress: onRename},
          {label: t`Delete`, icon: Trash, onPress: onDelete},
        ]}
      />
    </View>
  )
}
