/*
 * Mounts a tree with an open branch and a closed node, taps the innermost title and checks the
 * event, the bubbling and what is drawn.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import TreeNode from './TreeNode.vue'

test('a tap on a nested title is told once, with its node, and goes no further', async () => {
  const leaf = { id: 12, title: 'leaf' }
  const closed = { id: 3, title: 'closed', children: [{ id: 4, title: 'unseen' }] }
  const twig = { id: 2, title: 'twig', open: true, children: [leaf] }
  const treeData = [{ id: 1, title: 'branch', open: true, children: [twig, closed] }]
  let passed = 0
  // The id is the number 12 on the leaf and a string here; both must match. Standing in the body
  // lets a stray click bubble up to the listener below.
  const tree = mount(TreeNode, { props: { treeData, currentId: '12' }, attachTo: document.body })
  document.body.addEventListener('click', () => passed++, { once: true })
  await tree.findAll('button')[2]!.trigger('click')
  expect(tree.emitted('handlecheckedChange')).toEqual([[leaf]])
  expect(passed).toBe(0)
  expect(tree.get('[aria-current]').text()).toBe('leaf')
  // A company's tree may have thousands of departments: what is closed isn't drawn.
  expect(tree.text()).not.toContain('unseen')
})
