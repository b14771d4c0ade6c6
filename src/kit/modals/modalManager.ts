import type { ComponentType } from "react";
import { createSignal } from "@/foundation/events/createSignal";
import type { ModalName, PropertiesOfModal, ShownModal } from "./ModalName";

export type ModalComponents = { [Name in ModalName]?: ComponentType<ShownModal<Name>> };

export interface OpenModal {
  name: ModalName;
  properties: object;
  /** New after a `close`, so that closing and opening in one turn starts the modal afresh. */
  instance: number;
}

type Opening<Name extends ModalName> =
  Record<never, never> extends PropertiesOfModal<Name> ? [PropertiesOfModal<Name>?] : [PropertiesOfModal<Name>];

/** Opens and closes the modals of a window by name, from any code. `ModalHost` draws them. */
class ModalManager {
  private components: ModalComponents = {};
  private stack: readonly OpenModal[] = [];
  private instances = 0;
  private readonly changes = createSignal();

  setup(components: ModalComponents): void {
    this.components = { ...components };
  }

  /** A modal that is open already stays where it is and takes the new properties. */
  open<Name extends ModalName>(name: Name, ...[properties]: Opening<Name>): void {
    // The properties may hold a password or the digest of a PIN.
    console.debug("ModalManager open", name);
    if (!this.components[name]) return;
    const shown = this.stack.find((modal) => modal.name === name);
    const opened = { name, properties: properties ?? {}, instance: shown?.instance ?? ++this.instances };
    this.change(shown ? this.stack.map((modal) => (modal === shown ? opened : modal)) : [...this.stack, opened]);
  }

  close(name: ModalName): void {
    if (this.isOpen(name)) this.change(this.stack.filter((modal) => modal.name !== name));
  }

  closeAll(): void {
    if (this.isShowingModal()) this.change([]);
  }

  isOpen(name: ModalName): boolean {
    return this.stack.some((modal) => modal.name === name);
  }

  isShowingModal(): boolean {
    return this.stack.length > 0;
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
