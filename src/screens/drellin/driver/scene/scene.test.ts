/*
 * Checks pieces of the scene by their numbers instead of by pictures: gate choice, colour fade,
 * pillar geometry, ring reuse, the trail, the camera and separate uniforms. Time is passed in as
 * an argument, so frames are simulated in loops without waiting.
 */
import {Vector3} from 'three'
import {expect, test} from 'vitest'
import {DrellinRun} from '@/lib/drellin/run'
import {INK, makeShared} from './colors'
import {DrellinScene} from './DrellinScene'
import {Waves} from './light/rings'
import {minaretGeometry, spireGeometry} from './pillars/shapes'
import {Trail} from './Trail'
import {CameraRig} from './world/CameraRig'

/**
 * A bare object takes the renderer's place, so no graphics context is needed. The cast silences
 * the type check: a renderer member that the scene newly uses in these tests must be added here.
 */
const renderer = {setClearColor() {}, render() {}, domElement: {height: 800}} as never

test('the next gate is the one that one has not passed', () => {
  const scene = new DrellinScene(renderer, 400, 800)
  const run = new DrellinRun(3)
  // One run is changed in place for the four cases. Pivot 25 still gives gate 25; from 26 on it is
  // 50.
  const gates = [0, 24, 25, 26].map(pivot => scene.nextGate(Object.assign(run, {pivot})).i)
  expect(gates).toEqual([25, 25, 25, 50])
  scene.dispose()
})

test('after a bank the colours fade within a second or two', () => {
  const scene = new DrellinScene(renderer, 400, 800)
  const run = new DrellinRun(3)
  run.multiplier = 3
  scene.setRun(run)
  run.multiplier = 1
  // Sixty frames make one second. A precision of 1 accepts values less than 0.05 away from 0.33.
  for (let i = 0; i < 60; i++) scene.render(1 / 60)
  expect(scene.shared.uTier.value).toBeCloseTo(0.33, 1)
})

test('a pillar is made the same way each time, and stands on the dark', () => {
  const one = spireGeometry(2)
  const two = spireGeometry(2)
  expect(one.getAttribute('position').array).toEqual(two.getAttribute('position').array)
  for (const geometry of [one, minaretGeometry(1)]) {
    geometry.computeBoundingBox()
    expect(geometry.boundingBox!.min.y).toBe(-48)
    // Its top looks up.
    const normals = geometry.getAttribute('normal')
    const masks = geometry.getAttribute('aMask')
    for (let i = 0; i < masks.count; i++) {
      // Mask 3 is the default of cap, which crowned uses, so this finds the corners of the top. A
      // reversed winding would give -1.
      if (masks.getX(i) === 3) expect(normals.getY(i)).toBeCloseTo(1)
    }
  }
})

test('a seventh ring takes the place of the first', () => {
  const waves = new Waves()
  for (let i = 0; i < 7; i++) waves.spawn(i, 0, 0, INK.gold, 4, 0.6)
  // Position 6 in the first place shows that the oldest mesh was reused and not a new one added.
  expect(waves.group.children.map(({position}) => position.x)).toEqual([6, 1, 2, 3, 4, 5])
  waves.update(0.6)
  expect(waves.group.children.some(({visible}) => visible)).toBe(false)
})

test('the trail of a light that has landed shrinks into it', () => {
  const trail = new Trail()
  trail.active = true
  for (let i = 0; i < 60; i++) trail.follow(new Vector3(i * 0.2, 0, 0), 1 / 60)
  expect(trail.pts).toHaveLength(48)
  trail.active = false
  trail.follow(trail.pts[0], 1 / 60)
  expect(trail.pts).toHaveLength(45)
  // At three points a call, 16 calls would take 48 from the 45 left; one point has to remain.
  for (let i = 0; i < 16; i++) trail.follow(trail.pts[0], 1 / 60)
  expect(trail.pts).toHaveLength(1)
})

test('the camera turns a third of the way, and jumps only when it is told to', () => {
  const rig = new CameraRig(0.5)
  expect(rig.baseFov).toBe(68)
  // This direction is 1 radian past pi / 2, of which the camera takes 0.35.
  const ahead = {x: -Math.sin(1), y: 0, z: Math.cos(1)}
  rig.update({x: 0, y: 0, z: 0}, ahead, 1, 0, 0)
  expect(rig.yaw).toBeCloseTo(Math.PI / 2 + 0.35)
  expect(rig.dist).toBe(15)
  rig.update({x: 50, y: 0, z: 0}, {x: 51, y: 0, z: 0}, 1, 1 / 60, 0)
  // One frame closes about 5% of the way, which brings x to roughly 2.3.
  expect(rig.focus.x).toBeLessThan(5)
})

test('two scenes share nothing', () => {
  const one = makeShared()
  const two = makeShared()
  one.uTime.value = 5
  one.uBallColor.value.set(0, 0, 0)
  expect([two.uTime.value, two.uBallColor.value.r]).toEqual([0, 1])
})
