import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useRoomForWords, useRow} from '@/components/kit/row'
import {Admonition} from '@/components/notes/Admonition'
import {MirvakSettingsScreen} from '@/components/settings/settings-kit'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {chosenIcon, useIconId} from '@/state/device/app-icon'
import {type AppIconEntry, useAppIconSets} from './icon-sets'
import {AppIcon, AppIconImage, Group, Row, RowText, useAskForIcon} from './pieces'

/** With which icon the app stands on the phone. */
export function AppIconSettingsScreen() {
  const {t} = useLingui()
  const row = useRow()
  const {core, legacy} = useAppIconSets()
  const ask = useAskForIcon()
  const current = useIconId()
  const isResting = chosenIcon.useValue() !== undefined
  return (
    <MirvakSettingsScreen title={t`App icon`} testID="appIconSettings">
      {isResting && (
        <Admonition type="info">
          {t`You will see the new icon when Mirvak is next started. Then you can change it again.`}
        </Admonition>
      )}
      <View style={a.gap_md}>
        <Title>{core.title}</Title>
        <View style={[row, a.flex_wrap, {rowGap: 20}]}>
          {core.icons.map(icon => (
            <Tile key={icon.id} icon={icon} selected={icon.id === current} disabled={isResting} />
          ))}
        </View>
      </View>
      <View style={a.gap_md}>
        <Title>{legacy.title}</Title>
        <Group
          label={legacy.title}
          value={current}
          disabled={isResting}
          onChange={id => {
            const icon = legacy.icons.find(one => one.id === id)
            if (icon && id !== current) ask(icon)
          }}
        >
          {legacy.icons.map((icon, index) => (
            <Row key={icon.id} icon={icon} isEnd={index === legacy.icons.length - 1}>
              <AppIconImage icon={icon} />
              <RowText>{icon.name}</RowText>
            </Row>
          ))}
        </Group>
      </View>
    </MirvakSettingsScreen>
  )
}

const Title = ({children}: {children: string}) => (
  <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold, a.px_xs]}>
    {children}
  </Text>
)

interface TileProps {
  icon: AppIconEntry
  selected: boolean
  disabled: boolean
}

function Tile({icon, selected, disabled}: TileProps) {
  const {atoms, palette} = useTheme()
  const isLarge = useIsTextLarge()
  const width = useRoomForWords() ? '50%' : isLarge ? '33%' : '25%'
  return (
    <View style={[a.align_center, a.gap_xs, {width}]}>
      <View
        style={[
          a.rounded_full,
          {padding: 3, borderWidth: 2, borderColor: selected ? palette.primary_500 : 'transparent'},
        ]}
      >
        <AppIcon icon={icon} size={60} selected={selected} disabled={disabled} />
      </View>
      <Text
        numberOfLines={2}
        style={[a.text_sm, a.text_center, selected ? a.font_semi_bold : atoms.text_contrast_medium]}
      >
        {icon.name}
      </Text>
    </View>
  )
}
