import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Stat} from '@/components/studio-kit/Stat'
import {StatGroup} from '@/components/studio-kit/StatGroup'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import type {StockLevel} from '@/lib/shop/api/inventory'
import {computeAvailable, heldOf} from '@/lib/shop/stock'

export type Doing = 'adjust' | 'set' | 'move'

interface Props {
  level: StockLevel
  /** Where it lies, and which variant it is. */
  place: string
  canMove: boolean
  onDo: (doing: Doing) => void
}

/** What lies at one place, and what can be done about it. */
export function LevelCard({level, place, canMove, onDo}: Props) {
  const {listed} = useReading()
  const {t} = useLingui()
  const row = useRow()
  const doings: {key: Doing; label: string}[] = [
    {key: 'adjust', label: t`Add or take out`},
    {key: 'set', label: t({message: 'Set', context: 'Stock'})},
    ...(canMove && computeAvailable(level) > 0
      ? [{key: 'move' as const, label: t({message: 'Move', context: 'Stock'})}]
      : []),
  ]
  return (
    <Surface title={place}>
      <StatGroup>
        <Stat label={t`On hand`} count={heldOf(level) ?? computeAvailable(level)} />
        <Stat label={t`Promised`} count={level.committed ?? 0} />
        <Stat
          label={t({message: 'Free', context: 'Stock that nobody has ordered'})}
          count={computeAvailable(level)}
        />
      </StatGroup>
      <View style={[row, a.flex_wrap, a.gap_sm, a.px_md, a.py_md]}>
        {doings.map(({key, label}) => (
          <Button
            key={key}
            testID={`stock-${key}-${level.locationId}`}
            label={listed([label, place])}
            color={key === 'adjust' ? 'primary' : 'secondary'}
            size="small"
            onPress={() => onDo(key)}
          >
            <ButtonText>{label}</ButtonText>
          </Button>
        ))}
      </View>
    </Surface>
  )
}
