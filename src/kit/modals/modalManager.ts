import type { ComponentType } from "react";
import { createSignal } from "@/foundation/events/createSignal";
import type { ModalName, PropertiesOfModal, ShownModal } from "./ModalName";

export type ModalComponents = { [Name in ModalName]?: ComponentType<ShownModal<Name>> };

export interface OpenModal {
  name: ModalName;
  properties: object;
  /** New at each opening after a `close`, so that a modal closed and opened again in one turn is mounted anew. */
  instance: number;
  /** A hidden modal stays mounted with its state, and `open` shows it again. */
  isHidden?: boolean;
}

interface ModalOptions {
  /** Defaults for `getCurrentModalProps`, which the properties of the opened modal override. */
  props?: object;
}

const Nothing = () => null;

type Opening<Name extends ModalName> =
  Record<never, never> extends PropertiesOfModal<Name> ? [PropertiesOfModal<Name>?] : [PropertiesOfModal<Name>];

/** Opens and closes the modals of a window by name, from any code. `ModalHost` draws them. */
class ModalManager {
  private components: ModalComponents = {};
  private options: ModalOptions = {};
  private stack: readonly OpenModal[] = [];
  private instances = 0;
  private readonly changes = createSignal();

  setup(components: ModalComponents, options?: ModalOptions): void {
    this.components = { ...components };
    this.options = { ...this.options, ...options };
  }

  register<Name extends ModalName>(name: Name, component: ModalComponents[Name]): void {
    this.components[name] = component;
  }

  /** Forgets all registered modals and closes the open ones, which could no longer be drawn. */
  cleanup(): void {
    this.closeAll();
    this.components = {};
  }

  getOption<Key extends keyof ModalOptions>(key: Key): ModalOptions[Key] {
    return this.options[key];
  }

  /** A modal that is already open keeps its place in the stack and gets the new properties. */
  open<Name extends ModalName>(name: Name, ...[properties]: Opening<Name>): void {
    // Only the name is logged: the properties may contain a password or the digest of a PIN.
    console.debug("ModalManager open", name);
    if (!this.components[name]) return;
    const shown = this.stack.find((modal) => modal.name === name);
    const opened = { name, properties: properties ?? {}, instance: shown?.instance ?? ++this.instances };
    this.change(shown ? this.stack.map((modal) => (modal === shown ? opened : modal)) : [...this.stack, opened]);
  }

  hide(name: ModalName): void {
    this.change(this.stack.map((modal) => (modal.name === name ? { ...modal, isHidden: true } : modal)));
  }

  close(name: ModalName): void {
    if (this.isOpen(name)) this.change(this.stack.filter((modal) => modal.name !== name));
  }

  closeAll(): void {
    if (this.stack.length > 0) this.change([]);
  }

  isOpen(name: ModalName): boolean {
    return this.stack.some((modal) => modal.name === name);
  }

  isShowingModal(): boolean {
    return this.getTop() !== undefined;
  }

  /** The uppermost modal that can be seen. */
  getTop(): OpenModal | undefined {
    return this.stack.findLast((modal) => !modal.isHidden);
  }

  getCurrentModal() {
    const top = this.getTop();
    return (top && this.componentOf(top)) ?? Nothing;
  }

  getCurrentModalProps(): object {
    return { ...this.options.props, ...this.getTop()?.properties };
  }

  componentOf({ name }: OpenModal) {
    return this.components[name] as ComponentType<{ name: ModalName; visible: boolean }> | undefined;
  }

  /** Lowest first. */
  readonly getStack = () => this.stack;

  readonly subscribe = this.changes.subscribe;

  private change(stack: readonly OpenModal[]): void {
    this.stack = stack;
    this.changes.next();
  }
}

export const modalManager = new ModalManager();
