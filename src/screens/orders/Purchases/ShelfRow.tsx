import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Bookmark} from '@/components/icons/Bookmark'
import {Icon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useShelfPurchases} from '@/state/library/queries/shelf/purchases'
import {useToLastPage} from '@/state/trade/queries/pages'

/** The way to the digital things that were bought. Without any it is not there. */
export function ShelfRow() {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {purchases, query} = useShelfPurchases()
  // What is counted has to be there.
  useToLastPage(query)
  if (!purchases.length) return null
  const count = purchases.length
  const ready = purchases.filter(({state}) => state !== 'expired').length
  const title = t`Your shelf`
  return (
    <Surface>
      <Row
        testID="myPurchasesShelf"
        leading={<Icon icon={Bookmark} size="lg" />}
        title={title}
        subtitle={[
          t`${plural(count, {one: '# purchase', other: '# purchases'})}`,
          ready > 0
            ? t`${plural(ready, {one: '# ready to open', other: '# ready to open'})}`
            : t`none ready yet`,
        ].join(' · ')}
        accessibilityLabel={title}
        accessibilityHint={t`Opens the files and books that you bought`}
        chevron
        onPress={() => navigation.navigate('LibrarySaved')}
      />
    </Surface>
  )
}
