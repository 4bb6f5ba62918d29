import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {ChevronTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ChevronTop'
import {atoms as a} from '@/components/theme'
import {Cohorts} from './Cohorts'
import {ProductFigures} from './ProductFigures'
import {Searches} from './Searches'
import {Segments} from './Segments'

/** What only some want to know. Nobody asks for it before it is unfolded. */
export function More({days}: {days: number}) {
  const {t} = useLingui()
  const [isOpen, setOpen] = useState(false)
  return (
    <View style={a.gap_xl}>
      <Button
        testID="moreFigures"
        label={isOpen ? t`Show less` : t`Show more`}
        aria-expanded={isOpen}
        size="large"
        color="secondary"
        onPress={() => setOpen(!isOpen)}
      >
        <ButtonText>{isOpen ? t`Show less` : t`Show more`}</ButtonText>
        <ButtonIcon icon={isOpen ? Up : Down} />
      </Button>
      {isOpen && (
        <>
          <ProductFigures days={days} />
          <Segments days={days} />
          <Searches days={days} />
          <Cohorts />
        </>
      )}
    </View>
  )
}
